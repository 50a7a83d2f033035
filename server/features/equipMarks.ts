/*
 * Keeps the marks of equipment slots in two lists: `keYinArr` for those in use and `keYinBackup`
 * for rolls that await a decision. A roll is paid for and put into the backup; confirming takes it
 * out again and either puts it in place of the old mark or drops it. While a roll waits, its slot
 * can be neither rolled again nor have its locks changed. Claims of resonance stages are
 * remembered in the same record.
 */
import { FunctionOpenType, GrowthLine, ServerCounter } from "../../client/message/enums";
import {
  ConfirmKeYinC2GS,
  ConfirmKeYinGS2C,
  CreateKeYinC2GS,
  CreateKeYinGS2C,
  EnableResonanceC2GS,
  KeYinAffix,
  KeYinPos,
  LockKeYinC2GS,
} from "../../client/message/game/KeYinMsg";
import { slotKind } from "../../client/src/module/VQEquip/rules/slotKind";
import {
  allMarkProps,
  claimableStages,
  markLevel,
  rollCost,
  whyNoRoll,
} from "../../client/src/module/VQEquipMark/rules";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import {
  VQEquipmentMarkGachaTbl,
  VQEquipmentMarkGeneralTbl,
  VQEquitmentMarkAffixTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, drawByWeights, grant, pay, refreshPower, requireFunction } from "../players";
import { Refused, refuse, refuseIf } from "../refuse";

const markAt = (marks: KeYinPos[], idx: number) => marks.find((mark) => mark.idx === idx);

/** Rolling, choosing and locking the marks of the slots, and the rewards of their resonance. */
export function equipMarks(server: GameServer): void {
  server.onRecord(CreateKeYinC2GS, (player, { idx, affixType }) => {
    requireFunction(player, FunctionOpenType.EquipMark, server.now);
    const { keYinData: marks, shipGrade } = player.data;
    const row = VQEquipmentMarkGachaTbl.getCfg(affixType);
    if (!row || !VQEquipmentMarkGeneralTbl.getCfg(idx)) refuse(Refused.BadRequest);
    // A second tap must not pay for a roll that covers the first.
    if (markAt(marks.keYinBackup, idx)) refuse(Refused.Outdated);
    const level = markLevel(marks.exp, shipGrade).row;
    if (level.mark_level < row.unlock_level) refuse(Refused.LevelTooLow);
    // A slot without a mark rolls from an empty one, which has no locked affixes and is not stored
    // itself.
    const kept = markAt(marks.keYinArr, idx) ?? KeYinPos.with({ idx });
    const cost = rollCost(row, kept);
    refuseIf(whyNoRoll(cost));

    // Paid before anything is drawn, so a refused payment leaves marks and experience as they
    // were.
    player.send(pay(player, cost));
    const rolled = roll(player, kept, row.mark_type, level.quality_rate);
    marks.keYinBackup.push(rolled);
    // `level` was read before this, so the points of a roll can improve the qualities of the next
    // roll, not of this one.
    marks.exp += row.mark_point;
    count(player, ServerCounter.Engravings);
    player.send(
      CreateKeYinGS2C.with({ exp: marks.exp, keYinArr: [kept.copyOne(), rolled.copyOne()] }),
    );
  });

  server.onRecord(ConfirmKeYinC2GS, (player, { idx, useNew }) => {
    const marks = player.data.keYinData;
    const rolled = markAt(marks.keYinBackup, idx) ?? refuse(Refused.Outdated);
    // Taken out whether or not it is used. A declined roll is lost, and the slot is free for
    // another.
    marks.keYinBackup = marks.keYinBackup.filter((mark) => mark !== rolled);
    if (useNew) {
      // Dropping the old entry first keeps one mark for the slot, which `markAt` relies on.
      marks.keYinArr = [...marks.keYinArr.filter((mark) => mark.idx !== idx), rolled];
      // The properties are computed anew from all marks in use, before the power is refreshed. A
      // declined roll changes none of them and skips both.
      setLineProps(GrowthLine.KeYin, player.data, allMarkProps(marks.keYinArr));
      refreshPower(player);
    }
    player.send(ConfirmKeYinGS2C.with({ idx, useNew, keYinPos: useNew ? [rolled.copyOne()] : [] }));
  });

  server.onRecord(LockKeYinC2GS, (player, { idx, slot, locked }) => {
    const marks = player.data.keYinData;
    const affix =
      markAt(marks.keYinArr, idx)?.affixArr.find((one) => one.slot === slot) ??
      refuse(Refused.BadRequest);
    // The waiting roll has already copied the affixes locked at its time; a change now would no
    // longer agree with it.
    if (markAt(marks.keYinBackup, idx)) refuse(Refused.Outdated);
    affix.locked = Boolean(locked);
    player.send(affix.copyOne());
  });

  server.onRecord(EnableResonanceC2GS, (player, { cfgId }) => {
    const marks = player.data.keYinData;
    if (marks.resonanceArr.includes(cfgId)) refuse(Refused.AlreadyClaimed);
    const stage =
      claimableStages(marks).find(({ id }) => id === cfgId) ?? refuse(Refused.ConditionUnmet);
    // Noted before the record is sent below, so that the client sees the stage as claimed.
    marks.resonanceArr.push(cfgId);
    player.send(grant(player, stage.unlock_reward));
    player.send(marks.copyOne());
  });
}

/** Locked affixes stay. `shares` are those of the qualities from 1. */
function roll(
  { chance }: Player,
  { idx, affixArr }: KeYinPos,
  type: number,
  shares: number[],
): KeYinPos {
  // Shares of 70, 25 and 5 give the qualities 1, 2 and 3, so both lists line up for the draw.
  const qualities = shares.map((_, at) => at + 1);
  const draw = (slot: number) => {
    const quality = drawByWeights(chance, qualities, shares);
    const row = VQEquitmentMarkAffixTbl.getCfgByArgs(type, slotKind(idx), quality);
    if (!row)
      throw new Error(`no mark affix of type ${type} and quality ${quality} for slot ${idx}`);
    return KeYinAffix.with({
      idx,
      slot,
      cfgId: row.id,
      rate: chance.int(row.float_rate[0], row.float_rate[1]),
    });
  };
  // Affix slots count from 1. With three of them and the second locked, the second is copied with
  // its rate and the first and third are drawn anew.
  const affixes = Array.from(
    { length: VQEquipmentMarkGeneralTbl.equipMarkCount },
    (_, at) =>
      affixArr.find(({ slot, locked }) => locked && slot === at + 1)?.copyOne() ?? draw(at + 1),
  );
  return KeYinPos.with({ idx, affixArr: affixes });
}
