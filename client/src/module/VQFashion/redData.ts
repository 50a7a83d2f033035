/** The red dots of looks, fates, cultivation and talents. */
import { FashionPropType, FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import {
  VQFateTbl,
  VQHeroTbl,
  VQRoleTalentActivationTbl,
  VQRoleTalentTbl,
  VQTentTbl,
  VQWeaponAppearanceTbl,
} from "../../tbl";
import { levelRow, PARTS } from "../VQCultivation/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { SUIT_TIERS } from "../VQRoleFate/rules";
import { FateState, FateType, VQRoleFateCtr } from "../VQRoleFate/VQRoleFateCtr";
import { activeNodes } from "../VQRoleTalent/rules";
import { VQRoleTalentMgr } from "../VQRoleTalent/VQRoleTalentMgr";
import { callsForHand } from "./lookStates";
import { VQFashionMgr } from "./VQFashionMgr";

export class VQFashionRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Fashion;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_FASHION_DATA_CHANGED,
    EventName.VQ_FASHION_NEW_SEEN,
    EventName.CHANGEITEM_COUNT,
  ];

  override realRefresh(): void {
    const { Hero, Weapon, Tent } = FashionPropType;
    this.setCount(
      VQReddotConst.fashionLook,
      callsForHand(Hero, VQHeroTbl.getAllCfg()) ||
        callsForHand(Weapon, VQWeaponAppearanceTbl.getAllCfg()) ||
        callsForHand(Tent, VQTentTbl.getAllCfg()),
    );
    const { fashion_clothes: owned } = DC.selfVo.fashionData;
    // Here the dot carries a number: with three pieces owned and one still marked it is 1, and it
    // falls to 0 once that piece is looked at or worn.
    this.setCount(
      VQReddotConst.fashionNew,
      owned.filter((id) => VQFashionMgr.ins.isNewFashion(id)).length,
    );
  }
}

/**
 * One dot for three separate reasons, any of which lights it: a free turn, a token in the bag for
 * a fate not yet owned, or a suit tier whose skill answers 1.
 */
export class VQRoleFateRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RoleFate;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_ROLEFATE_DATA_CHANGED,
    EventName.CHANGEITEM_COUNT,
  ];

  override realRefresh(): void {
    const { ins } = VQRoleFateCtr;
    const { fateIdArr } = DC.selfVo.userFateData;
    // Both must hold: the state Free does not count while the type is NoToken.
    const isFree = ins.getFateType() !== FateType.NoToken && ins.getFateState() === FateState.Free;
    // A token for a fate that is already in fateIdArr does not light the dot, however many are
    // held.
    const hasToken = VQFateTbl.getAllCfg().some(
      ({ id, item }) => !fateIdArr.includes(id) && DC.getItemCostNum(item) > 0,
    );
    const hasSkill = SUIT_TIERS.some((tier) => ins.getFateSkill(tier) === 1);
    this.setCount(VQReddotConst.roleFate, isFree || hasToken || hasSkill);
  }
}

/**
 * Lights when at least one part has a next level and its cost can be paid. Costs are checked
 * against what the player holds, so changes of items and of currency both trigger a new count.
 */
export class VQCultivationRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Cultivation;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_CULTIVATION_REFRESH,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    const canRise = PARTS.some((part) => {
      // Parts count from 1 and shipLvArr from 0. With [3], part 1 asks for the row of level 4,
      // while part 2 has no entry, counts as level 0 and asks for level 1. A part without a next
      // row is finished and does not call.
      const next = levelRow(part, (DC.selfVo.shipLvArr[part - 1] ?? 0) + 1);
      return next !== undefined && DC.chkItemCostEnough(next.cost, false);
    });
    this.setCount(VQReddotConst.cultivation, canRise);
  }
}

/**
 * Lights for either of two steps: an activation row whose state is not 1 and whose item cost can
 * be paid, or a node of the player's own type that can be activated now.
 */
export class VQRoleTalentRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RoleTalent;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_ROLE_TALENT_DATA_UPDATE,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    const { userRoleTalentData: talents } = DC.selfVo;
    const canAwaken = VQRoleTalentActivationTbl.getAllCfg().some(
      (row) => row.getState() !== 1 && DC.chkItemCostEnough(row.item, false),
    );
    // Worked out once before the search, because every row of the talent table may be compared
    // with it.
    const active = activeNodes(talents);
    // Rows of another element and nodes already active drop out first, so canActiveNode is asked
    // only about the nodes that remain.
    const canGrow = VQRoleTalentTbl.getAllCfg().some(
      (row) =>
        row.elementType === talents.roleType &&
        !active.includes(row.nodeId) &&
        VQRoleTalentMgr.ins.canActiveNode(row),
    );
    this.setCount(VQReddotConst.roleTalent, canAwaken || canGrow);
  }
}
