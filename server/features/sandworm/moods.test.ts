/*
 * Checks the balance of the sandworm's moods against the real tables. The first test fights with
 * hunt and compares the damage with residentHarm; the second reckons tier rewards without any
 * fight, for each strength in the settings.
 */
import { expect, test } from "vitest";
import { unionSLGType } from "../../../client/message/enums";
import { unionSLGEvent } from "../../../client/message/vq/unionWorld";
import { dueTiers, TierKind, worms } from "../../../client/src/module/VQGuildWorldBoss/rules";
import { VQGuildWorldBossSettingTbl } from "../../../client/src/tbl";
import { freshStart } from "../../../testing/bench";
import { allGuilds } from "../../guilds";
import { hunt, residentHarm } from "./hunt";
import { hunterOf } from "./state";

test("three marches come to as much in every mood of the sandworm, and to a resident's day", () => {
  const { server } = freshStart({ idleResidents: true });
  const [guild] = allGuilds(server);
  const [, ...members] = guild.members;
  for (const [at, { id: cfgid }] of worms().entries()) {
    // Every mood gets a member of its own, because own.harm adds up over the marches of a day.
    const member = members[at];
    const event = Object.assign(new unionSLGEvent(), { type: unionSLGType.monster, cfgid });
    for (let march = 0; march < 3; march++) hunt([member], event, guild);
    const share = hunterOf(member).own.harm / residentHarm(member);
    expect(share, `mood ${at + 1}`).toBeGreaterThan(0.8);
    expect(share, `mood ${at + 1}`).toBeLessThan(1.6);
  }
});

test("no mood milder than the one that fits a guild's strength pays its members more", () => {
  const MEMBERS = 15;
  const strengths = VQGuildWorldBossSettingTbl.getCfg(1)!.level_power;
  const { residents } = freshStart({ idleResidents: true }).server;
  const [member] = residents;
  const thanks = strengths.map(([, power]) => {
    member.data.combatPower = power;
    // One resident's harm stands for all 15 members, so the guild's tiers are measured against 15
    // times as much.
    const harm = residentHarm(member);
    // Of each tier's reward, the sum takes the amount of the first item alone.
    return worms().map(({ id }) =>
      [
        ...dueTiers(id, TierKind.Guild, MEMBERS * harm),
        ...dueTiers(id, TierKind.Personal, harm),
      ].reduce((sum, { reward }) => sum + reward[0][1], 0),
    );
  });
  // Strengths and moods are matched by position. For the third strength, the first two moods may
  // not pay more than the third; for the first the slice is empty, and the 0 keeps Math.max from
  // giving -Infinity.
  for (const [at, byMood] of thanks.entries())
    expect(Math.max(0, ...byMood.slice(0, at)), `mood ${at + 1}`).toBeLessThanOrEqual(byMood[at]);
});
