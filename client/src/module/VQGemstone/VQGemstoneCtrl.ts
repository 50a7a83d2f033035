/*
 * Sends the requests to set or take off gems, and books the replies to setting, synthesis and
 * smelting into the local player data. A change passes through rGemPut, which marks its holes in
 * awaiting until the request has ended; the granted reply then replaces the pet's holes, adds the
 * items and raises the event for the screens. The static methods share the awaiting set of the
 * single instance, which is why two gems set in quick succession get different holes. The replies
 * reach the handlers only once initMsg has run.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { enumItemType, GemOpType } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { type ItemPair, VQGemStoneHoleUnlockTbl, VQGemStoneTbl, VQItemTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { lineupPets } from "../VQProp/power";
import { isHoleOpen, isSynthesisOpen, synthesisOf } from "./rules";

export interface GemChange {
  opType: GemOpType;
  petId: number;
  changeGemArr: { gemId: number; petId: number; gemPos: number }[];
}

const holeKey = (petId: number, hole: number): string => `${petId} ${hole}`;

/** Asks for what happens to gems, and applies the replies. */
export class VQGemstoneCtrl {
  static get ins(): VQGemstoneCtrl {
    return single(VQGemstoneCtrl);
  }

  /** -1 when it has none. */
  static getPetEmptyHoleIdx(pet: DeputyGS2C): number {
    // A hole is empty when its entry is 0 or lies beyond the end of gemIdArr. With [6101] and
    // holes 0 and 1 open the result is 1; while a request for hole 1 is under way it is the next
    // open hole, or -1.
    const { awaiting } = VQGemstoneCtrl.ins;
    for (let hole = 0; hole < VQGemStoneHoleUnlockTbl.Max; hole++)
      if (!pet.gemIdArr[hole] && isHoleOpen(pet, hole) && !awaiting.has(holeKey(pet.id, hole)))
        return hole;
    return -1;
  }

  static isOpenSynt(gemId: number): boolean {
    return isSynthesisOpen(gemId, DateUtil.getKFDay());
  }

  /** An id for each piece. */
  static getBagGemsByType(): number[] {
    return DC.getBagData()
      .itemArr.filter(({ id, num }) => num > 0 && VQItemTbl.getCfg(id)?.type === enumItemType.tp_5)
      .flatMap(({ id, num }) => Array.from({ length: num }, () => id));
  }

  /** A hole at which something is under way is left out: it would hold up the others. */
  static rGemPut({ opType, petId, changeGemArr }: GemChange): void {
    const { ins } = VQGemstoneCtrl;
    const keyOf = ({ gemPos }: { gemPos: number }) => holeKey(petId, gemPos);
    const changes = changeGemArr.filter((change) => !ins.awaiting.has(keyOf(change)));
    if (changes.length === 0) return;
    const holes = changes.map(({ gemPos }) => gemPos);
    // Gems and holes are parallel lists, matched by index. Taking off sends 0 as the gem, so holes
    // [0, 1] go with gems [0, 0].
    const gems = changes.map(({ gemId }) => (opType === GemOpType.PutOff ? 0 : gemId));
    // Runs after a failure as after a success. A key left behind would keep its hole out of
    // getPetEmptyHoleIdx and of later changes.
    const end = () => changes.forEach((change) => ins.awaiting.delete(keyOf(change)));
    // Marked before the request goes out, so that a second call made before the reply already
    // finds these holes taken.
    changes.forEach((change) => ins.awaiting.add(keyOf(change)));
    ask(
      ins,
      eCmdType.gem_put,
      {
        value: [opType],
        strvalue: [toJson(holes), toJson(gems), String(petId)],
        onFailed: end,
      },
      end,
    );
  }

  /** To whoever has left the screen before he has seen it. */
  static tellOutcome(gemId: number, isSuccess: boolean): void {
    // A success brings one piece of the next grade, a failure what the synthesis row returns, or
    // nothing if the gem has no such row.
    const gain: ItemPair[] = isSuccess
      ? [[VQGemStoneTbl.getNextGrade(gemId), 1]]
      : (synthesisOf(gemId)?.return ?? []);
    const title = isSuccess ? "合成成功，得到" : "合成差了一点，主石还在，另得";
    FloatEffect.upItems(title + ItemMgr.getDesc(gain, true));
  }

  static lineupPet(petId: number | undefined): DeputyGS2C | undefined {
    return lineupPets(DC.selfVo).find(({ id }) => id === petId);
  }

  /** The holes at which a request is under way. */
  readonly awaiting = new Set<string>();

  initMsg(): void {
    GSMIns.onGranted(eCmdType.gem_put, this, this.onGemPut);
    GSMIns.onGranted(eCmdType.gem_upgrade, this, this.onGemUpgrade);
    GSMIns.onGranted(eCmdType.gem_return, this, this.onGemReturn);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW, this, this.openOrClose);
  }

  /**
   * Setting and synthesis pass false and add the items through addInventoryToC; the smelting reply
   * keeps the default and goes through onInventoryData.
   */
  onInvInBag(text: string, showsReward = true): InventoryAddGS2C | undefined {
    if (text === "" || text === "{}") return undefined;
    const inv = new InventoryAddGS2C().copydata(JSON.parse(text));
    if (showsReward) DC.onInventoryData(inv);
    else DC.addInventoryToC(inv);
    return inv;
  }

  private openOrClose(opens: boolean): void {
    const view = UINameConst.VQGemstoneMainView;
    if (opens) FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(view.uiName);
  }

  private onGemPut({
    value2: [, opType],
    value1: [, petText, inv, power],
  }: Granted<eCmdType.gem_put>): void {
    // The reply holds the pet's whole list of holes, so the list is replaced, not patched. If the
    // pet has left the lineup by now its holes are not touched, but the items, the power and the
    // event still go through.
    const { id, gemIdArr } = fromJson(petText);
    const pet = VQGemstoneCtrl.lineupPet(id);
    if (pet) pet.gemIdArr = gemIdArr;
    this.onInvInBag(inv, false);
    if (power) DC.onCombatChag(fromJson(power));
    E.ins.event(EventName.VQ_GEMSTONE_PUT_ON_OFF, [opType, id]);
  }

  /** The screen that has asked tells the outcome, if it is still there. One opened since has not asked. */
  private onGemUpgrade({
    value1: [, inv],
    value2: [, gemId, , isSuccess],
  }: Granted<eCmdType.gem_upgrade>): void {
    this.onInvInBag(inv, false);
    const screen = FGUIManager.ins.getActivePanel(UINameConst.VQGemstoneSyntView.uiName);
    if (!screen || !isAsking(screen, eCmdType.gem_upgrade))
      VQGemstoneCtrl.tellOutcome(gemId, isSuccess === 1);
  }

  private onGemReturn({ value1: [, inv, , , returnDic] }: Granted<eCmdType.gem_return>): void {
    // The counters are replaced before the events go out, because the synthesis screen and the
    // dots read them afresh when they hear of the change.
    DC.selfVo.vq_gemData.returnDic = fromJson(returnDic);
    this.onInvInBag(inv);
    E.ins.event(EventName.VQ_GEMSTONE_RETURN_VALUE_CHANGE, [true]);
    E.ins.event(EventName.VQ_GEMSTONE_RETURN_REWARD_GET);
  }
}

/**
 * Merged into the event manager's own interface, so that the arguments of these events are typed.
 * isClaimed is true after a smelting reward and false when only the setting for the dots has
 * changed.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW]: [opens: boolean];
    [EventName.VQ_GEMSTONE_PUT_ON_OFF]: [opType: GemOpType, petId: number];
    [EventName.VQ_GEMSTONE_RETURN_VALUE_CHANGE]: [isClaimed: boolean];
  }
}
