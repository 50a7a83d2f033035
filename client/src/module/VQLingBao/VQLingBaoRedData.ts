/*
 * Counts what the player can do with lingbao and writes the numbers to the red dots. One pass asks
 * the manager the same five questions for the active and for the passive type, then handles the
 * library. The kind of the parent dot is set last, from the manager's own check.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst as names } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { SlotType } from "./rules";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/**
 * The order within a row matters: realRefresh unpacks it by position as type, equip, battle star,
 * bag star, level, compose. Swapping two names would light the wrong dot without a type error.
 */
const LEAVES = [
  [
    SlotType.Active,
    names.lingbaoCanEquip1,
    names.lingbaoBattleStar1,
    names.lingbaoBagStar1,
    names.lingbaoLevel1,
    names.lingbaoCompose1,
  ],
  [
    SlotType.Passive,
    names.lingbaoCanEquip2,
    names.lingbaoBattleStar2,
    names.lingbaoBagStar2,
    names.lingbaoLevel2,
    names.lingbaoCompose2,
  ],
] as const;

/** A free slot and a lingbao for it, stars, levels, fragments that make one, and the atlas. */
export class VQLingBaoRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.LingBao;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
    EventName.VQ_LING_BAO_BATTLE_UPDATE,
    EventName.VQ_LING_BAO_STAR_UPDATE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const mgr = VQLingBaoMgr.ins;
    for (const [type, canEquip, battleStar, bagStar, level, compose] of LEAVES) {
      // A free slot alone is not enough; the bag must also hold a lingbao of that type.
      this.setCount(canEquip, mgr.hasEmptySlot(type) && mgr.getLingBaoBagByType(type).length > 0);
      this.setCount(battleStar, mgr.checkBattleCanStar(type));
      this.setCount(bagStar, mgr.checkBagCanStar(type));
      this.setCount(level, mgr.checkLevelUpByType(type));
      // This leaf gets the number of lingbao that can be composed, while the others above get a
      // yes or no.
      this.setCount(compose, mgr.getLingBaoCanCompose(type).length);
    }
    this.setCount(names.lingbaoLibrary, mgr.checkTujianCanLvUp());
    VQReddotManager.ins.setReddotType(names.lingbao, mgr.checkRedType());
  }
}
