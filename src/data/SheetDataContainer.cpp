#include "data/SheetDataContainer.h"

SheetDataContainer::SheetDataContainer(const SheetDataBoxes& boxes, const SheetLog& log) {
    ForEachSheet([&](auto kind) {
        using TData = typename decltype(kind)::Data;
        const std::string name = ToText(kind.id);
        const std::string start = "[SheetDataContainer] " + name;
        const auto* found = boxes.Find(name);
        auto* box = found ? static_cast<SheetDataBox<TData>*>(found->get()) : nullptr;
        if (!box) {
            log(start + "의 SheetDataBox를 찾을 수 없습니다.");
        } else if (box->IsGroup() && !kind.isGroup) {
            log(start + "는 Single 데이터인데 Group SheetDataBox가 제공되었습니다.");
        } else if (!box->IsGroup() && kind.isGroup) {
            log(start + "는 Group 데이터인데 Single SheetDataBox가 제공되었습니다.");
        } else if (box->KeyType() != box->keyTypeOfRows) {
            log(start + "를 로드하는데 실패했습니다.");
        } else {
            std::get<SheetTable<TData>>(tables) = SheetTable<TData>(*box);
        }
    });
}
