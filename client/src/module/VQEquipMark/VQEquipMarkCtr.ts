/*
 * Asks the server for rolls, decisions, locks and resonance rewards, and writes the answers into
 * `DC.selfVo.keYinData`. The static methods are the way in for the views; each passes the shared
 * instance to `askRecord`. The constructor registers the listeners that open windows and take
 * records, so it has to run before a view is asked for. Answers go through `VQEquipMarkMgr`, or
 * replace the record whole, and then `VQ_EQUIP_MARK_UPDATE` tells the views to read it again.
 */
import {
  ConfirmKeYinC2GS,
  ConfirmKeYinGS2C,
  CreateKeYinC2GS,
  CreateKeYinGS2C,
  EnableResonanceC2GS,
  KeYinAffix,
  KeYinPos,
  LockKeYinC2GS,
  UserKeYinData,
} from "../../../message/game/KeYinMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { MarkKind, VQEquipMarkMgr } from "./VQEquipMarkMgr";

/** The argument of `VQ_EQUIP_MARK_UPDATE` after a decision. */
export const DECIDED = 1;

const showAni = enumWindowAniType.Scale;
/** One button rolls a mark and decides on it. */
const DECISION = { alone: true, about: "mark", rests: true };

/** Opens the views of marks, asks the server, and takes its records. */
export class VQEquipMarkCtr {
  static get ins(): VQEquipMarkCtr {
    return single(VQEquipMarkCtr);
  }

  /**
   * `affixType` is the id of a row of the gacha table, as the mark view passes it. The answer
   * holds the new mark, which waits for `ConfirmKeYinC2GS`.
   */
  static CreateKeYinC2GS(idx: number, affixType: number): void {
    askRecord(VQEquipMarkCtr.ins, CreateKeYinC2GS.with({ idx, affixType }), {
      answer: CreateKeYinGS2C,
      ...DECISION,
    });
  }

  /**
   * Ends the wait of a rolled mark: `useNew` puts it in the place of the kept one, false drops it.
   */
  static ConfirmKeYinC2GS(idx: number, useNew: boolean): void {
    askRecord(VQEquipMarkCtr.ins, ConfirmKeYinC2GS.with({ idx, useNew }), {
      answer: ConfirmKeYinGS2C,
      ...DECISION,
    });
  }

  /**
   * `locked` is the state that is wanted, not a toggle, so the caller passes the opposite of what
   * the affix has now.
   */
  static LockKeYinC2GS(idx: number, slot: number, locked: boolean): void {
    askRecord(VQEquipMarkCtr.ins, LockKeYinC2GS.with({ idx, slot, locked }), {
      answer: KeYinAffix,
    });
  }

  /**
   * `cfgId` is the id of a resonance stage. The answer is the whole record, so `onMarkData` takes
   * it and not a handler of its own.
   */
  static EnableResonanceC2GS(cfgId: number): void {
    askRecord(VQEquipMarkCtr.ins, EnableResonanceC2GS.with({ cfgId }), { answer: UserKeYinData });
  }

  constructor() {
    const windows = FGUIManager.ins;
    E.ins
      .on(EventName.VQ_EQUIP_MARK_VIEW, this, (args) =>
        windows.createOrOpenPanel2(UINameConst.VQEquipMarkView, { args, showAni }),
      )
      .on(EventName.VQ_EQUIP_MARK_SELECT_VIEW, this, (args) =>
        windows.createOrOpenPanel2(UINameConst.VQEquipMarkSelectView, { args, showAni }),
      )
      .on(EventName.VQ_EQUIP_MARK_RESONANCE_VIEW, this, () =>
        windows.createOrOpenPanel2(UINameConst.VQEquipMarkResonanceView, { showAni }),
      )
      .on(EventName.VQ_EQUIP_MARK_LEVEL_VIEW, this, () =>
        windows.createOrOpenPanel2(UINameConst.VQEquipMarkLevelView, { showAni }),
      );
    GSMIns.onRecord(UserKeYinData, this, this.onMarkData)
      .onRecord(CreateKeYinGS2C, this, this.onRolled)
      .onRecord(KeYinPos, this, this.onMark)
      .onRecord(ConfirmKeYinGS2C, this, this.onDecided)
      .onRecord(KeYinAffix, this, this.onAffix);
  }

  /**
   * Puts a new record in place of the old, so lists taken from the old one go stale. The event
   * comes after the assignment, since its listeners read the record at once.
   */
  private onMarkData(data: UserKeYinData): void {
    DC.selfVo.keYinData = data.copyOne();
    E.ins.event(EventName.VQ_EQUIP_MARK_UPDATE, []);
  }

  /**
   * The answer lists the kept mark first and the rolled one second. A slot's first roll may leave
   * the first place empty, which the manager skips.
   */
  private onRolled({ exp, keYinArr: [kept, rolled] }: CreateKeYinGS2C): void {
    DC.selfVo.keYinData.exp = exp;
    VQEquipMarkMgr.ins.updataEquipMarkData(MarkKind.Kept, kept);
    VQEquipMarkMgr.ins.updataEquipMarkData(MarkKind.New, rolled);
    E.ins.event(EventName.VQ_EQUIP_MARK_UPDATE, []);
  }

  private onMark(mark: KeYinPos): void {
    VQEquipMarkMgr.ins.updataEquipMarkData(MarkKind.Kept, mark);
    E.ins.event(EventName.VQ_EQUIP_MARK_UPDATE, []);
  }

  /**
   * The waiting mark goes in both cases, and before the event: a view that redraws while it is
   * still there would go on asking for a decision.
   */
  private onDecided({ idx, useNew, keYinPos }: ConfirmKeYinGS2C): void {
    if (useNew) VQEquipMarkMgr.ins.updataEquipMarkData(MarkKind.Kept, keYinPos.at(0));
    VQEquipMarkMgr.ins.delEquipMarkData(MarkKind.New, idx);
    E.ins.event(EventName.VQ_EQUIP_MARK_UPDATE, [DECIDED]);
  }

  /**
   * Changes the one affix in place. An affix that the kept mark doesn't hold is dropped, without
   * an event.
   */
  private onAffix(affix: KeYinAffix): void {
    const mark = VQEquipMarkMgr.ins.getEquipMarkData(affix.idx, MarkKind.Kept);
    const held = mark?.affixArr.find(({ slot }) => slot === affix.slot);
    if (!held) return;
    held.copydata(affix);
    E.ins.event(EventName.VQ_EQUIP_MARK_UPDATE, []);
  }
}

/**
 * The slot is optional for the mark view alone, which finds one itself; the choice of elements
 * can't do without it.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_EQUIP_MARK_VIEW]: [idx?: number];
    [EventName.VQ_EQUIP_MARK_SELECT_VIEW]: [idx: number];
    [EventName.VQ_EQUIP_MARK_UPDATE]: [cause?: typeof DECIDED];
  }
}
