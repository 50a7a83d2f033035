/*
 * Keeps the role's fate record up to date, answers questions about it and sends the player's fate
 * requests. The server's records come in through the handlers set up in the constructor: a
 * UserFateData is copied into DC.selfVo first, and only then does an event tell the views to read
 * it there. The getters work out their answers from that shared record on each call, so there is
 * no second copy to keep in step. A request names the record that answers it, and the visible
 * result comes from that record's handler, not from the method that asked.
 */
import type { FateDraw, SkillPos } from "../../../message/enums";
import {
  ActivateFateC2GS,
  ActivateFateGS2C,
  ActivateFateSkillGS2C,
  ActiveFateSkillC2GS,
  ActiveFateSkillGS2C,
  ApplyFateC2GS,
  ApplyFateGS2C,
  RandomFateC2GS,
  RandomFateGS2C,
  UserFateData,
} from "../../../message/game/FateMsg";
import { UserRoleTalentData } from "../../../message/game/RoleTalentMsg";
import type { SkillMSG } from "../../../message/game/SkillMSG";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQSkillClientTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { afterPopup } from "../popup/afterPopup";
import { FashionChange } from "../VQFashion/VQFashionCtr";
import { drawPrice, hasAllTokens, suitSkillState } from "./rules";

/** Only what he has seen is taken or changed. */
const DECISION = { alone: true, about: "blessing", rests: true };

/**
 * Where the role stands with its blessing, as getFateType derives it from the fate record.
 */
export enum FateType {
  NoToken = 0,
  Ready = 1,
  Blessed = 2,
  /** Drawn, and neither taken nor changed yet. */
  Drawn = 3,
}

/**
 * What the next draw of the day would cost him. It says nothing about tokens or about a blessing
 * that still waits, so callers combine it with FateType.
 */
export enum FateState {
  Free = 0,
  Payable = 1,
  Lacking = 2,
  UsedUp = 3,
}

/** The fates of the role: its tokens, its daily blessing and its suit skills; and its talents' record. */
export class VQRoleFateCtr {
  static get ins(): VQRoleFateCtr {
    return single(VQRoleFateCtr);
  }

  /** The first talent record after the start is no change. */
  private hasTalents = false;

  constructor() {
    GSMIns.onRecord(UserFateData, this, this.onUserFateData)
      .onRecord(RandomFateGS2C, this, () => this.openFateSelectView(true))
      .onRecord(ApplyFateGS2C, this, this.changed)
      .onRecord(ActivateFateGS2C, this, ({ fateId }: ActivateFateGS2C) =>
        E.ins.event(EventName.VQ_ROLEFATE_DATA_CHANGED, [fateId]),
      )
      .onRecord(ActiveFateSkillGS2C, this, this.changed)
      .onRecord(UserRoleTalentData, this, this.onUserRoleTalentData)
      .onRecord(ActivateFateSkillGS2C, this, ({ skillId }: ActivateFateSkillGS2C) => {
        // The hint to swap the skill in needs it to be in skillArr already with equip 0. If it is
        // not found there, the message comes without the hint.
        const isSpare = DC.selfVo.skillArr.some(({ id, equip }) => id === skillId && equip === 0);
        const name = VQSkillClientTbl.getCfg(skillId)?.name ?? "新技能";
        FloatEffect.upItems(`学会了“${name}”${isSpare ? "，可以在角色页换上" : ""}`);
      });
  }

  private get fate(): UserFateData {
    return DC.selfVo.userFateData;
  }

  getFateType(): FateType {
    const { fateIdArr, fateId, isApply } = this.fate;
    // Tokens are tested first, so without any the answer is NoToken whatever fateId holds. With
    // fateIdArr [2], fateId 3 and isApply 0 the result is Drawn; isApply 1 makes it Blessed, and
    // fateId 0 makes it Ready.
    if (fateIdArr.length === 0) return FateType.NoToken;
    if (fateId > 0) return isApply ? FateType.Blessed : FateType.Drawn;
    return FateType.Ready;
  }

  getFateState(): FateState {
    // dailyFateTime serves as an index into the list of prices: 0 takes the first, and with a list
    // of three prices a value of 3 finds nothing, which means UsedUp.
    const price = drawPrice(this.fate.dailyFateTime);
    if (!price) return FateState.UsedUp;
    const [item, count] = price;
    // This has to come before the comparison below, since any stock is at least 0 and a free draw
    // would otherwise count as Payable.
    if (count === 0) return FateState.Free;
    return DC.getItemCostNum(item) >= count ? FateState.Payable : FateState.Lacking;
  }

  /** Of a tier of the suit: 0 active, 1 can be activated, 2 locked. */
  getFateSkill(tier: number): 0 | 1 | 2 {
    return suitSkillState(this.fate, tier);
  }

  /** The skill that the role uses in a position. */
  getSkillByType(type: SkillPos): SkillMSG | undefined {
    return DC.selfVo.skillArr.find(({ pos, equip }) => pos === type && equip === 1);
  }

  canTransfer(): boolean {
    return hasAllTokens(this.fate.fateIdArr);
  }

  /** With `isAni` the compass turns first, if its page is open. */
  openFateSelectView(isAni: boolean): void {
    // With no listener the event would go unheard and the drawn blessing would not be shown, so
    // the window opens at once.
    if (!isAni || !E.ins.hasListener(EventName.VQ_ROLEFATE_GET_ANI)) return this.openTips(true);
    // After a change the window may still show the old blessing, so it is closed before the
    // compass turns.
    FGUIManager.ins.closePanel(UINameConst.VQRoleFateTipView.uiName);
    E.ins.event(EventName.VQ_ROLEFATE_GET_ANI);
  }

  /** The compass may still turn when a popup comes. */
  openTips(isAni: boolean): void {
    const view = UINameConst.VQRoleFateTipView;
    afterPopup(view, () => FGUIManager.ins.show(view, isAni));
  }

  RandomFateC2GS(isFate: FateDraw): void {
    // Serves the first draw and a change alike; isFate tells them apart. The answer leads to
    // openFateSelectView through the constructor's handler.
    askRecord(this, RandomFateC2GS.with({ isFate }), { answer: RandomFateGS2C, ...DECISION });
  }

  applyFate(): void {
    askRecord(this, new ApplyFateC2GS(), { answer: ApplyFateGS2C, ...DECISION });
  }

  /**
   * The answer's fateId travels on with the change event, which lets the open page animate just
   * that token.
   */
  activateFate(fateId: number): void {
    askRecord(this, ActivateFateC2GS.with({ fateId }), { answer: ActivateFateGS2C });
  }

  activateSkill(tier: number): void {
    // Tiers count from 1 here, and it is the same number that suitSkillState looks for in
    // skillIdArr.
    askRecord(this, ActiveFateSkillC2GS.with({ suitSkillIdx: tier }), {
      answer: ActiveFateSkillGS2C,
    });
  }

  onUserRoleTalentData(msg: UserRoleTalentData): void {
    // Both old values must be read before copydata overwrites the record. Read afterwards, old
    // would equal the new roleType and no change would be noticed.
    const { roleType: old, talentSkillArr } = DC.selfVo.userRoleTalentData;
    const wasAwake = talentSkillArr.length > 0;
    DC.selfVo.userRoleTalentData.copydata(msg);
    const { roleType } = DC.selfVo.userRoleTalentData;
    // A change from 1 to 2 sends [1, 2]. The first choice of an element sends [0, 1] if
    // talentSkillArr already held something, and nothing if it was empty.
    if (this.hasTalents && roleType !== old && wasAwake)
      E.ins.event(EventName.VQ_ROLE_TALENT_TYPE_CHANGE, [old, roleType]);
    E.ins.event(EventName.VQ_ROLE_TALENT_DATA_UPDATE);
    E.ins.event(EventName.VQ_FASHION_DATA_CHANGED, [FashionChange.Talents]);
    // Set last, so that the first record still finds it false above.
    this.hasTalents = true;
  }

  private onUserFateData(msg: UserFateData): void {
    this.fate.copydata(msg);
    this.changed();
  }

  private changed(): void {
    // The empty list leaves the listener's parameter undefined, so a default such as that of
    // VQRoleFateView.refresh applies.
    E.ins.event(EventName.VQ_ROLEFATE_DATA_CHANGED, []);
  }
}

declare module "../../manager/E" {
  // Adds the argument lists of these two events to E's types, so they must match what the
  // controller sends.
  interface Payloads {
    /** With the fate that has just been activated. */
    [EventName.VQ_ROLEFATE_DATA_CHANGED]: [activated?: number];
    [EventName.VQ_ROLE_TALENT_TYPE_CHANGE]: [oldType: number, newType: number];
  }
}
