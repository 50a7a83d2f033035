/*
 * Ties the events of the tips to the class of their record and to the way their window opens. A
 * row names either a view key or a function, the latter where the view depends on what the record
 * holds or the window takes other arguments. `TipsEvent` and `TipsRecord` are derived from the
 * table, so the types follow its rows without a second list. A row holds the class and not an
 * instance, so loading the module creates no record. `FGUITipsManager` is imported as a type alone
 * and reaches the openers as a parameter, so this import does not load it.
 */
import { NodeEvent } from "../../../../engine";
import { DC } from "../../manager/DataCenter";
import { FGUIManager } from "../../manager/FGUI/FGUIManager";
import { VQLingBaoTbl, VQPropTbl } from "../../tbl";
import { EventName } from "../../manager/EventName";
import { type allViews, UINameConst } from "../../manager/FGUI/UINameConst";
import { lampOf, specialOf } from "../VQTips/specialItems";
import type { FGUITipsManager } from "./FGUITipsManager";
import * as gains from "./records/gains";
import * as general from "./records/general";
import * as items from "./records/items";
import * as pets from "./records/pets";
import * as players from "./records/players";
import * as skills from "./records/skills";
import * as tasks from "./records/tasks";
import * as treasures from "./records/treasures";
import type { TipsDataBase } from "./TipsDataBase";
import { TipsSelectData } from "./TipsSelectData";

/**
 * `Data` links the two members: the record that an opener in `view` receives has the type that
 * `Record` of the same row constructs.
 */
interface Entry<Data> {
  /**
   * Takes no arguments, so a record can be made from its event alone. A class whose constructor
   * needs one, such as `TipsUserShipData`, does not fit in a row.
   */
  Record: new () => Data;
  /** The key of its view, or how to open the one that fits the record. */
  view: keyof typeof allViews | ((tips: FGUITipsManager, record: Data) => void);
}

/**
 * Returns its arguments as they are; the call is there for the types. Each row keeps its own
 * `Data`, which `TipsRecord` depends on, and an inline opener needs no annotation on `record`. As
 * a `const` it has to stand above `catalogue`, which calls it while the module loads.
 */
const entry = <Data extends TipsDataBase>(
  Record: new () => Data,
  view: Entry<Data>["view"],
): Entry<Data> => ({ Record, view });

/** Every kind of tips by its event. A new kind is a record class and a line here. */
// oxfmt-ignore
export const catalogue = {
  [EventName.TIPS_SELECT_VIEW]: entry(TipsSelectData, "TipsSelectView"),
  [EventName.TIPS_MASK_VIEW]: entry(general.TipsMaskData, "TipsMaskView"),
  [EventName.TIPS_NOTICE_VIEW]: entry(general.TipsNoticeData, "TipsNoticeView"),
  [EventName.TIPS_BUY_POWER_VIEW]: entry(general.TipsBuyPowerData, "VQTipsBuyPowerView"),
  [EventName.TIPS_AUTO_EXPLORE_SET_VIEW]: entry(general.TipsAutoExploreSetData, "TipsAutoExploreSetView"),
  [EventName.TIPS_KILL_VIRUS_PLANE_SKIN_CHANGE_VIEW]: entry(general.TipsKillVirusPlaneSkinChangeData, "TipsKillVirusPlaneSkinChangeView"),
  [EventName.TIPS_MAIN_SHIP_SKIN_CHANGE_VIEW]: entry(general.TipsMainShipSkinChangeData, "TipsMainShipSkinChangeView"),

  [EventName.TIPS_NORMAL_DETAIL_VIEW]: entry(items.VQTipsNormalData, openItemTips),
  [EventName.VQ_TIPS_EQUIP_NOGET_VIEW]: entry(items.VQTipsEquipData, "VQTipsEquipView"),
  [EventName.VQ_TIPS_PET_NOGET_VIEW]: entry(items.VQTipsPetData, "VQTipsPetView"),
  [EventName.VQ_TIPS_BADGE_VIEW]: entry(items.VQTipsBadgeData, "VQTipsBadge"),
  [EventName.VQ_SHOW_QI_ZHEN_TIPS_VIEW]: entry(items.VQQiZhenTipsData, "VQQiZhenTipsView"),
  [EventName.TIPS_FRAGMENT_COMPOSE_VIEW]: entry(items.VQTipsFragmentComposeData, "VQTipsFragmentComposeView"),
  [EventName.VQ_NEW_EQUIP_VIEW]: entry(items.VQTipsNewEquipData, "VQTipsNewEquipView"),
  [EventName.TIPS_ITEM_VIEW]: entry(items.TipsItemData, "TipsItemView"),
  [EventName.TIPS_PICK_ITEM_DATA]: entry(items.TipsPickItemData, "TipsPickItemView"),
  [EventName.TIPS_RANDOM_REWARD]: entry(items.TipsRandomRewardData, "TipsRandomRewardView"),
  [EventName.TIPS_DECOMPOSE_VIEW]: entry(items.TipsDecomposeData, "TipsDecomposeView"),
  [EventName.TIPS_UPGRADE_VIEW2]: entry(items.TipsUpgradeData2, "TipsUpgradeView2"),
  [EventName.TIPS_BS_PURIFY_VIEW]: entry(items.TipsBsPurifyData, "TipsBsPurifyView"),

  [EventName.VQ_SKILL_DESC_TIP]: entry(skills.VQTipsSkillData, (tips, record) => tips.openSkillTips(record)),
  [EventName.TIPS_Skill_VIEW]: entry(skills.TipsSkillData, "TipsSkillView"),

  [EventName.VQ_PLAYER_INFO]: entry(players.VQTipsPlayerInfoData, "VQTipsPlayerInfoView"),
  [EventName.VQ_ARENA_CHALLENG_LIST]: entry(players.VQArenaChallengListData, "VQArenaChallengListView"),
  [EventName.VQ_ARENA_DIALOG]: entry(players.VQArenaDialogData, "VQArenaDialogView"),
  [EventName.VQ_ARENA_RANK_REWARD]: entry(players.VQArenaRankRewardData, "VQArenaRankRewardView"),
  [EventName.VQ_ARENA_TARGET_REWARD]: entry(players.VQArenaTargetRewardData, "VQArenaTargetRewardView"),
  [EventName.VQ_PROP_COMPARE]: entry(players.VQTipsPropCompareData, "VQTipsPropCompareView"),
  [EventName.VQ_PROP_DETAIL]: entry(players.VQTipsPropDetailData, openPropDetail),

  [EventName.PET_SELECT_TIP]: entry(pets.VQPetSelectTipsData, "VQTipsPetSelectView"),
  [EventName.PET_REVERT_TIP]: entry(pets.VQPetRevertTipsData, "VQTipsPetRevertView"),
  [EventName.PET_CHANGE_TIP]: entry(pets.VQPetChangeTipsData, "VQTipsPetChangeView"),
  [EventName.PET_EXCHANGE_TIP]: entry(pets.VQPetExchangeTipsData, "VQPetExchangeView"),
  [EventName.TIPS_DEPUTY_DETAIL_VIEW]: entry(pets.TipsDeputyDetailData, "TipsDeputyDetailView"),
  [EventName.TIPS_SAILOR_COLLECTION_VIEW]: entry(pets.TipsSailorCollectionData, "TipsSailorCollectionView"),

  [EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL]: entry(treasures.VQTipsArtifactData, "VQTipsArtifactView"),
  [EventName.VQ_ANTIQUE_SHARD_CHANGE]: entry(treasures.VQAntiqueShardChangeData, "VQAntiqueShardChange"),
  [EventName.VQ_ROLE_LV_UP_TIP]: entry(gains.VQTipsLvUpData, "VQTipsLvUpView"),
  [EventName.VQ_LOONG_LVUP]: entry(treasures.VQLoongLvUpData, "VQLoongLvUpView"),
  [EventName.VQ_LOONG_MAIN]: entry(treasures.VQLoongMainData, "VQLoongMainView"),

  [EventName.TIPS_TASK_COMMON_DETAIL_VIEW]: entry(tasks.TipsTaskCommonDetailData, "TipsTaskCommonDetailView"),
  [EventName.TIPS_ROLE_UPGRADE_VIEW]: entry(tasks.TipsRoleUpgradeData, "TipsRoleUpgradeView"),
  [EventName.TIPS_TASK_FLOP_VIEW]: entry(tasks.TipsTaskFlopData, "TipsTaskFlopView"),
  [EventName.TIPS_TASK_OPEN_VIEW]: entry(tasks.TipsTaskOpenData, "TipsTaskOpenView"),
  [EventName.TIPS_TASK_OPEN_FUNC_VIEW]: entry(tasks.TipsTaskOpenFunData, "TipsTaskOpenFunView"),

  [EventName.VQ_FUNCTION_OPEN_VIEW]: entry(gains.VQFunctionOpenData, "VQFunctionOpenView"),
  [EventName.VQ_COLLECTION_GET_NEW]: entry(gains.VQCollectionGetNewData, "VQCollectionGetNewView"),
  [EventName.PET_GET_NEW]: entry(gains.VQGetNewPetData, "VQGetNewPetView"),
  [EventName.VQ_ANTIQUE_GET_NEW]: entry(gains.VQGetNewAntiqueData, "VQMagicWeaponNewGetView"),
  [EventName.VQ_GET_NEW_ARTIFACT]: entry(gains.VQGetNewArtifactData, (tips, record) => tips.openGetNewAtrifact(record)),
};

/**
 * An event without a row is not part of this type, so removing a row turns the typed uses of its
 * event into compile errors.
 */
export type TipsEvent = keyof typeof catalogue;
/**
 * Goes from the event to its row, from there to the class, and then to what the class constructs:
 * `EventName.PET_GET_NEW` gives `gains.VQGetNewPetData`.
 */
export type TipsRecord<Event extends TipsEvent> = InstanceType<(typeof catalogue)[Event]["Record"]>;

/**
 * The tests run in order and the first hit wins, so a key that would pass two of them opens the
 * earlier window. It has to be a function declaration: the table above reads it at load, when a
 * `const` down here would not be initialised yet.
 */
function openItemTips(tips: FGUITipsManager, record: items.VQTipsNormalData): void {
  // A record that has been reset has null here and is tested as 0; the record itself goes to the
  // view unchanged.
  const key = record.cfgId ?? 0;
  if (lampOf(key)) tips.openView(UINameConst.VQTipsHQFragView, record);
  else if (VQLingBaoTbl.getCfgByFragId(Number(key)))
    tips.openView(UINameConst.VQTipsLingBaoFragmentView, record);
  else if (specialOf(key)) tips.openView(UINameConst.VQTipsSpecialView, record);
  else tips.openView(UINameConst.VQTipsNormalView, record);
}

/** The hero's attributes, in the window that every module of growth uses. */
function openPropDetail(tips: FGUITipsManager, record: players.VQTipsPropDetailData): void {
  const view = UINameConst.VQPropDetail2View;
  // Serves both endings, the window being removed and its failing to open. Without the second, the
  // manager would not hear of a record whose window never came.
  const tellClosed = () => tips.tellClosed(record);
  // Bypasses `tips.openView` because the window takes the attribute list and the player as
  // arguments, not the record. Both are read at the moment of opening.
  FGUIManager.ins.createOrOpenPanel2(view, {
    args: [VQPropTbl.getPropData(DC.selfVo.propFight1), DC.selfVo],
    // There is no `ui` to listen on before the window is open. A listener that outlived the first
    // removal would report this record again if the same `ui` were removed later.
    completeCallback: ({ ui }) => ui.once(NodeEvent.REMOVED, record, tellClosed),
    openErrorBack: tellClosed,
  });
}
