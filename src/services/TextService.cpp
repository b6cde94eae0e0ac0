/*
 * Copies each row of the text table into Texts under its ID, once for each language that
 * StatusNotifyService can set.
 */
#include "services/TextService.h"

#include "data/DesignData.h"
#include "data/tables/LocalizeTextData.h"

TextService::TextService(Texts& texts, const DesignData& design) : texts(texts) {
    for (const LocalizeTextData& row : design.GetLocalizeTextDataList()) {
        texts.Add(row.ID, "en", row.en);
        texts.Add(row.ID, "kr", row.kr);
        texts.Add(row.ID, "jp", row.jp);
    }
}
