/*
 * Moves gems between a player's bag and the holes of his lineup pets, raises them a grade by
 * chance, and pays back for stones lost in failed attempts. Each command checks its whole request
 * before it takes or grants anything, so a refused one changes nothing. Failed upgrades add their
 * stones to `returnDic`, which the return command later turns into gems. Where a pet's holes
 * change, its owner's power is refreshed afterwards.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { FunctionOpenType, GemOpType, ServerCounter } from "../../client/message/enums";
import type { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import {
  isHoleOpen,
  isSynthesisOpen,
  materialOf,
  SMELT_STONES,
  successRate,
  synthesisOf,
} from "../../client/src/module/VQGemstone/rules";
import { WHOLE } from "../../client/src/module/VQProp/attributes";
import { lineupPets } from "../../client/src/module/VQProp/power";
import { type ItemPair, VQGemStoneHoleUnlockTbl, VQGemStoneTbl } from "../../client/src/tbl";
import { dayNumber } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, count, grant, refreshPower, requireFunction, sync } from "../players";
import { Refused, refuse } from "../refuse";
import { distinctIn, listIn, wholeNumber } from "../requests";
import { resetTime } from "../resetTime";

/** Setting gems into the lineup's pets, their synthesis, and the reward for failed ones. */
export function gems(server: GameServer): void {
  // All three operations put the named gems into the holes, and what was there into the bag.
  server.onCommand(eCmdType.gem_put, (player, [opType], [holesText, gemsText, petId]) => {
    requireFunction(player, FunctionOpenType.EquipGem, server.now);
    const pet = lineupPet(player, Number(petId));
    // Holes and gems are paired by position, so both lists must be equally long. Gem ids may
    // repeat, holes may not: each hole gives back its old gem once.
    const holes = distinctIn(holesText).map((hole) =>
      wholeNumber(hole, 0, VQGemStoneHoleUnlockTbl.Max - 1),
    );
    const gemIds = listIn(gemsText).map((id) => wholeNumber(id, 0));
    if (!(opType in GemOpType) || holes.length === 0 || holes.length !== gemIds.length)
      refuse(Refused.BadRequest);
    holes.forEach((hole, at) => {
      if (opType === GemOpType.PutOff ? gemIds[at] !== 0 : !VQGemStoneTbl.getCfg(gemIds[at]))
        refuse(Refused.BadRequest);
      if (opType !== GemOpType.PutOff && !isHoleOpen(pet, hole)) refuse(Refused.LevelTooLow);
      // Putting on needs an empty hole, the other operations a filled one. With gem 5 in the hole,
      // `PutOn` compares true with true and is refused.
      if (Boolean(pet.gemIdArr[hole]) === (opType === GemOpType.PutOn)) refuse(Refused.Outdated);
    });

    // The old gems are read from the holes here, so this must run before `setGem`. Replacing gem 7
    // by gem 9 takes one 9 and returns one 7; zeros drop out on both sides.
    const inv = buy(player, oneOfEach(gemIds), oneOfEach(holes.map((hole) => pet.gemIdArr[hole])));
    holes.forEach((hole, at) => setGem(pet, hole, gemIds[at]));
    // The new power travels with the record.
    refreshPower(player);
    return {
      numbers: [opType],
      texts: [toJson({ id: pet.id, gemIdArr: pet.gemIdArr }), toJson(inv), ""],
    };
  });

  server.onCommand(eCmdType.gem_upgrade, (player, [gemId, stones, petId, hole]) => {
    requireFunction(player, FunctionOpenType.Gem, server.now);
    const row = synthesisOf(gemId) ?? refuse(Refused.BadRequest);
    const wearer = petId === 0 ? undefined : lineupPet(player, petId);
    const material = materialOf(gemId);
    wholeNumber(stones, 1, row.deputy_num);
    if (!isSynthesisOpen(gemId, dayNumber(player.data.svrOpenTime, server.now, resetTime())))
      refuse(Refused.TooEarly);
    // This also turns away a hole beyond the array, where the lookup gives undefined.
    if (wearer && wearer.gemIdArr[hole] !== gemId) refuse(Refused.Outdated);

    // A worn gem stays in its hole and costs nothing here; one from the bag is taken along with
    // the stones.
    const inv = buy(player, [[material, stones], ...oneOfEach(wearer ? [] : [gemId])], []);
    const isSuccess = player.chance.random() * WHOLE < successRate(row, stones);
    // A failure keeps the grade, so a gem from the bag is granted back below and only the stones
    // are spent, against whatever `row.return` gives.
    const result = isSuccess ? VQGemStoneTbl.getNextGrade(gemId) : gemId;
    inv.addInv(
      grant(player, [...oneOfEach(wearer ? [] : [result]), ...(isSuccess ? [] : row.return)]),
      false,
    );
    if (isSuccess) {
      count(player, ServerCounter.GemsComposed);
    } else {
      const { returnDic } = player.data.vq_gemData;
      returnDic[material] = (returnDic[material] ?? 0) + stones;
      sync(player, "vq_gemData");
    }
    if (wearer) {
      setGem(wearer, hole, result);
      refreshPower(player);
    }
    return { numbers: [gemId, stones, Number(isSuccess)], texts: [toJson(inv)] };
  });

  server.onCommand(eCmdType.gem_return, (player, [gemId]) => {
    const { returnDic } = player.data.vq_gemData;
    // `gemId` is here the material that the failures were counted under. If `SMELT_STONES` were 5,
    // 13 lost stones would give 2 gems and leave 3 counted. Refusing at 0 also keeps a missing
    // entry from becoming NaN in the remainder.
    const whole = Math.floor((returnDic[gemId] ?? 0) / SMELT_STONES);
    if (whole === 0) refuse(Refused.ConditionUnmet);
    returnDic[gemId] %= SMELT_STONES;
    return {
      numbers: [0],
      texts: [toJson(grant(player, [[gemId, whole]])), "", "", toJson(returnDic)],
    };
  });
}

function lineupPet({ data }: Player, petId: number): DeputyGS2C {
  return lineupPets(data).find(({ id }) => id === petId) ?? refuse("上阵的灵兽才能镶宝石");
}

function oneOfEach(gemIds: readonly number[]): ItemPair[] {
  return gemIds.filter(Boolean).map((id) => [id, 1]);
}

function setGem({ gemIdArr }: DeputyGS2C, hole: number, gemId: number): void {
  // Fills the gap with empty holes: setting hole 3 in [5] first makes [5, 0, 0], then appends the
  // gem.
  while (gemIdArr.length < hole) gemIdArr.push(0);
  gemIdArr[hole] = gemId;
}
