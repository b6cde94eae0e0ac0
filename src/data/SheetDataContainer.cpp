#include "data/SheetDataContainer.h"

// Empty: none.
static std::string ProblemOf(const ISheetDataBox* box, bool isGroup, ESheetKey keyType) {
    if (!box) return "의 SheetDataBox를 찾을 수 없습니다.";
    if (box->IsGroup() && !isGroup) return "는 Single 데이터인데 Group SheetDataBox가 제공되었습니다.";
    if (!box->IsGroup() && isGroup) return "는 Group 데이터인데 Single SheetDataBox가 제공되었습니다.";
    if (box->KeyType() != keyType) return "를 로드하는데 실패했습니다.";
    return "";
}

SheetDataContainer::SheetDataContainer(const SheetDataBoxes& boxes, const SheetLog& log) {
    ForEachSheet([&](auto kind) {
        using TData = typename decltype(kind)::Data;
        using Box = SheetDataBox<TData>;
        const std::string name = ToText(kind.id);
        const auto* found = boxes.Find(name);
        ISheetDataBox* box = found ? found->get() : nullptr;
        if (const std::string problem = ProblemOf(box, kind.isGroup, Box::keyTypeOfRows); !problem.empty())
            log("[SheetDataContainer] " + name + problem);
        else
            static_cast<SheetTable<TData>&>(tables) = SheetTable<TData>(static_cast<Box&>(*box));
    });
}
