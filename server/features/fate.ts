/*
 * Handles the tokens of fate, the blessing drawn from them and the skills of the suit. A blessing
 * is drawn by `pray`, perhaps swapped by `change`, put to use by the apply request, and then worn
 * down fight by fight in `spendBlessing`. What the client sees sits in `userFateData`, while the
 * counters that steer the draw are kept apart in `luckOf`.
 */
import {
  FateDraw,
  FateSkillSource,
  FunctionOpenType,
  GrowthLine,
  ServerCounter,
} from "../../client/message/enums";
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
} from "../../client/message/game/FateMsg";
import {
  drawPrice,
  fateProps,
  MOST_CHANGES,
  SUIT_TIERS,
  suitSkill,
  suitSkillPos,
  suitSkillState,
  TOP_LUCK,
} from "../../client/src/module/VQRoleFate/rules";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import { VQFateProbabilityTbl, VQFateSettingTbl, VQFateTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, hasEarnedFunction, pay, refreshPower, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";
import { onGrowth } from "../residents/growth";
import { playerState } from "../state";
import { teachSkill } from "./roleSkills";

/** A resident's. */
const LEVELS_A_TOKEN = 25;

/** Luck gathers with each blessing; how often the one at hand was changed makes it better. */
const luckOf = playerState("fate", () => ({ points: 0, changes: 0 }));

/** The tokens of fate, the day's blessing, and the skills of the suit. */
export function fate(server: GameServer): void {
  onGrowth(server, (resident) => {
    if (!hasEarnedFunction(resident, FunctionOpenType.RoleFate, server.now)) return;
    const { userFateData, shipGrade } = resident.data;
    const tokens = VQFateTbl.getAllCfg().map(({ id }) => id);
    // At grade 60 this is 1 + 2, so the first three tokens of the table. Beyond the end of the
    // table, `slice` simply gives them all.
    userFateData.fateIdArr = tokens.slice(0, 1 + Math.floor(shipGrade / LEVELS_A_TOKEN));
    setLineProps(GrowthLine.Fate, resident.data, fateProps(userFateData));
    refreshPower(resident);
  });

  server.onNewDay((player) => {
    const { userFateData } = player.data;
    // Only the number of draws starts again, and with it the price. The blessing at hand and the
    // gathered luck outlast the day.
    userFateData.dailyFateTime = 0;
    player.send(userFateData);
  });

  server.onRecord(ActivateFateC2GS, (player, { fateId }) => {
    const { data } = player;
    requireFunction(player, FunctionOpenType.RoleFate, server.now);
    const row = VQFateTbl.getCfg(fateId) ?? refuse(Refused.BadRequest);
    // Stands before the payment, so that asking twice does not cost a second item.
    if (data.userFateData.fateIdArr.includes(fateId)) refuse(Refused.Outdated);
    player.send(pay(player, [[row.item, 1]]));
    data.userFateData.fateIdArr.push(fateId);
    player.send(data.userFateData);
    player.send(ActivateFateGS2C.with({ fateId }));
    setLineProps(GrowthLine.Fate, data, fateProps(data.userFateData));
    refreshPower(player);
  });

  server.onRecord(ActiveFateSkillC2GS, (player, { suitSkillIdx: tier }) => {
    const { userFateData } = player.data;
    requireFunction(player, FunctionOpenType.RoleFate, server.now);
    if (!SUIT_TIERS.some((one) => one === tier)) refuse(Refused.BadRequest);
    if (suitSkillState(userFateData, tier) !== 1) refuse(Refused.ConditionUnmet);
    // This list holds tiers and not skill ids; `suitSkill` turns one into the other.
    userFateData.skillIdArr.push(tier);
    teachSkill(player, { id: suitSkill(tier), pos: suitSkillPos(tier) });
    player.send(userFateData);
    player.send(ActiveFateSkillGS2C.with({ skillId: tier }));
    player.send(
      ActivateFateSkillGS2C.with({ type: FateSkillSource.Suit, skillId: suitSkill(tier) }),
    );
  });

  server.onRecord(RandomFateC2GS, (player, { isFate }) => {
    requireFunction(player, FunctionOpenType.RoleFate, server.now);
    if (isFate === FateDraw.Blessing) pray(player);
    else if (isFate === FateDraw.Change) change(player);
    else refuse(Refused.BadRequest);
    player.send(player.data.userFateData);
    player.send(new RandomFateGS2C());
  });

  server.onRecord(ApplyFateC2GS, (player) => {
    const { userFateData: held } = player.data;
    // No blessing is a `fateId` of 0, which is refused here for want of a row.
    const row = VQFateTbl.getCfg(held.fateId) ?? refuse(Refused.ConditionUnmet);
    if (held.isApply) refuse(Refused.Outdated);
    held.isApply = 1;
    // The third entry of the level's buff is the number of fights that the blessing lasts.
    held.buffTime = row.getBuffByLv(held.level)[2];
    player.send(held);
    player.send(new ApplyFateGS2C());
  });
}

function pray(player: Player): void {
  const { userFateData: held } = player.data;
  // `draw` picks from these tokens, so there must be at least one.
  if (held.fateIdArr.length === 0) refuse(Refused.ConditionUnmet);
  // The price depends on the draws already made today, so it is read before the count goes up. No
  // price means no draw is left.
  const price = drawPrice(held.dailyFateTime) ?? refuse(Refused.NoTimesLeft);
  player.send(pay(player, [price]));
  held.dailyFateTime++;
  const luck = luckOf(player);
  // Has to happen before `draw`, which chooses its column of chances by this number.
  luck.changes = 0;
  luck.points += VQFateSettingTbl.point ?? 0;
  // With 10 points a prayer and a mark of 100, the tenth prayer is sure of the top level and the
  // points return to 0. Without a mark in the table the sum is compared with Infinity and nothing
  // is ever sure.
  const isSure = luck.points >= (VQFateSettingTbl.buff4Point ?? Infinity);
  if (isSure) luck.points = 0;
  draw(player, isSure ? TOP_LUCK : undefined);
  count(player, ServerCounter.Fate);
}

/** Another one, for a price, and with better chances each time. */
function change(player: Player): void {
  const { userFateData: held } = player.data;
  const luck = luckOf(player);
  // There must be a blessing to swap, and it must not be in use yet.
  if (held.fateId === 0 || held.isApply) refuse(Refused.ConditionUnmet);
  if (luck.changes >= MOST_CHANGES) refuse(`这支签换过${MOST_CHANGES}次了`);
  player.send(
    pay(player, VQFateProbabilityTbl.getAllCfg().find(({ num }) => num === held.level)?.consume),
  );
  // Counted before the draw, so the first change already uses `probability1`.
  luck.changes++;
  // Copied out, because `draw` overwrites these fields on `held`.
  const { fateId, level } = held;
  // Draws again until the token or the level differs, so a paid change never gives back the same
  // blessing. With a single token, only another level ends the loop.
  do draw(player);
  while (held.fateId === fateId && held.level === level);
}

function draw(player: Player, sureLevel?: number): void {
  const { chance, data } = player;
  const { changes } = luckOf(player);
  const column = changes === 0 ? "probability" : (`probability${changes}` as "probability1");
  // A sure level skips the dice altogether. If the weighted draw yields nothing, the level falls
  // back to 1 below.
  const level =
    sureLevel ?? chance.weighted(VQFateProbabilityTbl.getAllCfg(), (row) => row[column])?.num;
  // All four fields are replaced together, so a blessing still in use ends when a new one is
  // drawn.
  Object.assign(data.userFateData, {
    fateId: chance.pick(data.userFateData.fateIdArr),
    level: level ?? 1,
    isApply: 0,
    buffTime: 0,
  });
}

/** The blessing wears off with each fight in which it has helped, and goes with the last. */
export function spendBlessing(player: Player): void {
  const { userFateData: held } = player.data;
  // Without the check for 0 the count could fall below zero and the blessing would never be
  // cleared.
  if (!held.isApply || held.buffTime === 0) return;
  held.buffTime = held.buffTime - 1;
  if (held.buffTime === 0) Object.assign(held, { fateId: 0, level: 0, isApply: 0 });
  player.send(held);
}
