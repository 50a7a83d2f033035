/** What a tap on an owned item does, in the bag as in the camp's chests, and which items call for one. */
import { enumItemType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { givesGoods, type ItemKey, type Recipe, recipeOf, type VQItemTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { isLit } from "../VQHQ/rules/lamps";
import { VQLingBaoMgr } from "../VQLingBao/VQLingBaoMgr";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";

const { tp_2, tp_7, tp_12, tp_20, tp_28 } = enumItemType;

/** Whole sets of fragments are put together; anything else tells of itself, and of its use. */
export function openOwned(cfg: VQItemTbl, et?: number): void {
  const { id, type } = cfg;
  if (type === tp_28) {
    const record = FGUITipsManager.ins.getData(EventName.TIPS_FRAGMENT_COMPOSE_VIEW);
    record.id = id;
    return record.show();
  }
  const recipe = wholeSet(cfg);
  // The tips of a lingbao's fragments have the button themselves.
  if (!recipe || type === tp_20)
    return FGUITipsManager.ins.showVQTips(id, { isSelf: true, et: et || undefined });
  const pieces = ItemMgr.getDesc([[id, recipe.needNum]]);
  askToConfirm(`是否用${pieces}合成${ItemMgr.getDesc(recipe.results)}？`, () =>
    ItemUseMgr.ins.compose(id, recipe.needNum),
  );
}

/** Whether a tap has something to offer by now. Timed chests tell of their end elsewhere. */
export function callsForUse(cfg: VQItemTbl): boolean {
  if (wholeSet(cfg)) return true;
  if (!cfg.red || cfg.type === tp_12) return false;
  if (cfg.type === tp_7) return VQGuildMgr.ins.inGuild;
  // A seal waits for a double reward that is used up. A new name is for the player to want.
  if (cfg.type === tp_2 && !givesGoods(cfg))
    return !RechargeMgr.checkIsDoubleAward(Number(cfg.effect?.[0][0]));
  return true;
}

/** The recipe of fragments of which there are enough, unless he has what they make. */
function wholeSet(cfg: VQItemTbl): Recipe | undefined {
  const recipe = recipeOf(cfg);
  if (!recipe || DC.getItemCostNum(cfg.id) < recipe.needNum) return undefined;
  return recipe.isChoice || !isHad(recipe.results[0][0]) ? recipe : undefined;
}

/** Of a lamp, a magic weapon, a lingbao or an antique. */
const isHad = (id: ItemKey): boolean =>
  isLit(DC.selfVo.vq_horcruxData, id) ||
  VQLingBaoMgr.ins.getLingBaoStarLv(Number(id)) > 0 ||
  VQAntiqueMgr.checkExploreCollectionDone(Number(id));
