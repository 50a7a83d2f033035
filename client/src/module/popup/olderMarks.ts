/** What players of long standing have been told, and are owed, stands in other places until the ledger holds their first entry of that type. */
import { CustomIndexEm, CustomKey, PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { LocalUtil } from "../../utils/LocalUtil";
import type { OwedPopup, PopupKey } from "./ledger";

const custom = (index: CustomIndexEm, key: CustomKey) => () => DC.getCustomData(index, key);
const onDevice = (key: string) => () => LocalUtil.getAnyLocal(key, DC.selfVo.username);

const PLACES: { [Type in PopupType]?: () => unknown } = {
  [PopupType.ActivityPush]: custom(CustomIndexEm.Tessel, CustomKey.activityPushes),
  [PopupType.VQHookRewardUp]: custom(CustomIndexEm.VQDog, CustomKey.VQDogPlace),
  [PopupType.VQFirstRecharge]: custom(CustomIndexEm.VQFirstRecharge, CustomKey.VQFirstRecharge),
  [PopupType.VQGuildMiragePreView]: onDevice("VQGuildMiragePre"),
  [PopupType.VQGuildGVGPreView]: onDevice("VQGuildGVGPre"),
};

/** One key, or a list of them. */
export const keysElsewhere = (type: PopupType): readonly PopupKey[] =>
  [PLACES[type]?.() ?? []].flat() as PopupKey[];

export const storiesOnDevice = (): readonly OwedPopup[] =>
  (LocalUtil.getLocalList<number>("owedStories", DC.selfVo.username) ?? []).map((groupId) => [
    PopupType.VQDialog,
    groupId,
    groupId,
  ]);
