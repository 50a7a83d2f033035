/** What a member gives to a wonder, and what its skills give to him. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { GuildDonateType } from "../../../client/message/enums";
import { ScienceEffect } from "../../../client/src/module/VQGuildTechnology/rules";
import { skillsOf, WonderEffect } from "../../../client/src/module/VQGuildWonder/rules/wonders";
import { wonderKinds } from "../../../client/src/module/VQGuildWonder/rules/places";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import {
  type ItemPair,
  VQGuildSettingTbl,
  VQGuildWonderDiceRewardTbl,
  type VQGuildWonderSkillTbl,
  VQGuildWonderSettingTbl,
} from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { buy, drawByWeights, grant } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { gainGuildExp, noteDonation } from "../guild/treasury";
import { scienceBonus } from "../guildScience";
import { noteBricks, raise } from "./building";
import { tellCarts } from "./carts";
import { requireWonders } from "./gate";
import { builderOf, donationCounts, wondersOf } from "./state";

const DICE_FACES = 6;
const PLAIN_DICE = 1;

export function gifts(server: GameServer): void {
  server.onNewDay((player) => {
    // Only today's counters start over. `donated`, `donatedAt`, the rents and the cooldowns lie in
    // the same object and have to outlast the day.
    Object.assign(builderOf(player), { built: 0, donations: 0, lampGifts: 0 });
    if (player.connection && guildOf(player)) tellCarts(player);
  });

  server.onCommand(eCmdType.unionWonderDonate, (player, [kind, donation]) => {
    const guild = requireWonders(player);
    const costs = VQGuildSettingTbl.getCfg() ?? refuse(Refused.NotOpen);
    const settings = VQGuildWonderSettingTbl.getCfg(1) ?? refuse(Refused.NotOpen);
    const held = builderOf(player);
    const isNormal = donation === GuildDonateType.Normal;
    // The kind comes from the request, so it is checked here, before anything is paid and before
    // `raise` gets it.
    if (!wonderKinds.some((one) => one === kind)) refuse(Refused.BadRequest);
    if (!isNormal && donation !== GuildDonateType.Diamond) refuse(Refused.BadRequest);
    // With a limit of 5, the fifth gift finds 4 and passes, and the sixth finds 5 and is refused.
    if (held.donations >= settings.donate_max[0]) refuse(Refused.NoTimesLeft);
    const inv = isNormal
      ? buy(player, costs.normalDonateCost, costs.donateReward)
      : buy(player, costs.advanceDonateCost, costs.advanceDonateReward);
    const { donate_crit, donate_weight } = settings;
    const multiple = drawByWeights(player.chance, donate_crit, donate_weight);
    const bonus = scienceBonus(player, ScienceEffect.WonderWork);
    const worth = settings.donate_extraexp[isNormal ? 0 : 1] * multiple;
    // The bonus is a share of `WHOLE` on top of the full worth: a tenth of `WHOLE` turns a worth
    // of 200 into 220, and no bonus leaves 200.
    const exp = player.chance.whole((worth * (WHOLE + bonus)) / WHOLE);
    // A gift counts once here, however high its multiple; the multiple shows only in `exp`.
    held.donations++;
    held.donated += exp;
    held.donatedAt = server.now;
    noteBricks(player, exp);
    noteDonation(player, exp);
    // The guild gains the same for each gift, while the member's totals and the wonder go by
    // `exp`.
    gainGuildExp(guild, settings.guild_exp);
    raise(guild, kind, [exp]);
    return {
      numbers: [kind, donation, costs.id, multiple, exp],
      texts: [toJson(donationCounts(player)), toJson(inv)],
    };
  });

  server.onCommand(eCmdType.unionWonderSkill, (player, [id]) => {
    const guild = requireWonders(player);
    const { cooldowns } = builderOf(player);
    // The id is sought only among what this guild's wonders yield for these two effects; with any
    // other id the request is refused.
    const skill = skillsOf(wondersOf(guild), WonderEffect.Goods, WonderEffect.Dice).find(
      (one) => one.id === id,
    );
    if (!skill) refuse(Refused.ConditionUnmet);
    // A skill that he has never used has no entry, and the comparison with undefined is false, so
    // it passes.
    if (cooldowns[id] > server.now) refuse(Refused.TooEarly);
    const dice = throwDice(player, skill);
    const inv = grant(player, [...(skill.effect_reward ?? []), ...dice.flatMap(rewardForDie)]);
    // It counts from the beginning of the day, whatever hour it was used at.
    cooldowns[id] = dayStart(server.now, resetTime()) + skill.cd;
    return { numbers: [id, ...dice], texts: [toJson(inv), toJson(cooldowns)] };
  });
}

/**
 * A skill of goods throws no dice: the empty list adds nothing to the reward or to the answer's
 * numbers.
 */
function throwDice(player: Player, skill: VQGuildWonderSkillTbl): number[] {
  const count = skill.skill_effect === WonderEffect.Dice ? skill.effect_para[0] : 0;
  return Array.from({ length: count }, () => player.chance.int(1, DICE_FACES));
}

/**
 * Each die is paid by itself, so two dice with the same face bring that row's reward twice. A face
 * without a row brings nothing.
 */
const rewardForDie = (die: number): ItemPair[] =>
  VQGuildWonderDiceRewardTbl.getAllCfg().find(
    ({ type, number }) => type === PLAIN_DICE && number === die,
  )?.reward ?? [];
