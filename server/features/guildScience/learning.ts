/** What each member has learned of his guild's science, and learns now. It stays his when he leaves; without a guild it rests. */
import { alarm } from "../../alarm";
import { eCmdType, type LearningScience, toJson } from "../../../client/message/commands";
import { eUnionHelp } from "../../../client/message/enums";
import {
  idleRaises,
  levelOf,
  ScienceEffect,
  scienceEffect,
  scienceProps,
  whyNoHelp,
} from "../../../client/src/module/VQGuildTechnology/rules";
import { VQGuildScienceTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf, onMemberJoin, onMemberLeave, requireGuild } from "../../guilds";
import { pay } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState } from "../../state";
import { setGuildProps } from "../guild/attributes";
import { askForHelp, endHelp, findHelp, onHelped } from "../guildHelp/requests";
import { researchOf } from "./research";

/**
 * `learned` keeps ids as text, while an entry of `learning` has a numeric id, hence the
 * conversions below. `learning` is a list but holds one entry at most, since `study` refuses a
 * second.
 */
export const learnerOf = playerState("guildScienceLearner", () => ({
  learned: [] as string[],
  learning: [] as LearningScience[],
}));

/** What his sciences improve of that kind, while he has a guild. */
export const scienceBonus = (player: Player, kind: ScienceEffect): number =>
  guildOf(player) ? scienceEffect(learnerOf(player).learned, kind) : 0;

/** What idling brings him more, by item. */
export const idleRaisesOf = (player: Player): Record<string, number> =>
  idleRaises(guildOf(player) ? learnerOf(player).learned : []);

/**
 * The alarm carries the username and looks the player up when it rings. Whether anything is due is
 * decided in `finishLearning`, not here.
 */
const finish = alarm("guildScienceLearned", (server, username: string) => {
  const player = server.findPlayer(username);
  if (player) finishLearning(player);
});

export function learning(server: GameServer): void {
  server.onCommand(eCmdType.unionScienceStudy, study);
  server.onCommand(eCmdType.unionScienceHelp, help);

  // `str` is the science id that `help` passed to `askForHelp`. A request whose science is no
  // longer being learned changes nothing.
  onHelped(server, eUnionHelp.science, (owner, { str }, helper) => {
    const running = learnerOf(owner).learning.find(({ id }) => `${id}` === str);
    const row = VQGuildScienceTbl.getCfg(Number(str));
    if (!running || !row) return;
    running.helps = (running.helps ?? 0) + 1;
    // The bonus is the helper's, not the owner's. With a `help_time` of 60 and a helper's bonus of
    // 10, an end at 1000 moves to 930.
    running.time -= row.help_time + scienceBonus(helper, ScienceEffect.HelpSeconds);
    owner.push(eCmdType.unionScienceByHelp, { texts: [toJson(running)] });
    // The alarm set earlier would ring too late for the shortened time.
    finish(server, running.time, owner.username);
  });

  // One function serves both events, because it asks `guildOf` whether the sciences count.
  onMemberJoin(server, applyProps);
  onMemberLeave(server, applyProps);
}

/**
 * Every check stands before `pay`, so a refused study costs nothing. The end time is stored with
 * the entry, and the alarm is set for that same time.
 */
const study: CommandHandler<eCmdType.unionScienceStudy> = (player, [id]) => {
  const { server } = player;
  const { unlocked } = researchOf(requireGuild(player));
  const row = VQGuildScienceTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const held = learnerOf(player);
  if (held.learned.includes(`${id}`)) refuse(Refused.Outdated);
  // The levels of a science have consecutive ids: id 103, unless it is a first level, needs "102"
  // to be learned.
  const isNext = levelOf(id) === 1 || held.learned.includes(`${id - 1}`);
  if (!unlocked.includes(`${id}`) || !isNext) refuse(Refused.ConditionUnmet);
  if (held.learning.length > 0) refuse("先学完手上这一门");
  player.send(pay(player, row.learn_cost));
  const learned = { id, time: server.now + row.learn_time };
  held.learning.push(learned);
  finish(server, learned.time, player.username);
  return { texts: [toJson(learned)] };
};

const help: CommandHandler<eCmdType.unionScienceHelp> = (player, [id]) => {
  requireGuild(player);
  const running = learnerOf(player).learning.find((one) => one.id === id);
  const row = VQGuildScienceTbl.getCfg(id);
  if (!running || !row) refuse(Refused.Outdated);
  // A request that already stands is one of the things `whyNoHelp` weighs.
  refuseIf(whyNoHelp(running, findHelp(player, eUnionHelp.science, `${id}`) !== undefined));
  const seconds = running.time - player.server.now;
  // Helps already received count against the row's number: with a `help_count` of 5 and 2
  // received, 3 more are asked for. The request is given the learning time that remains.
  const count = row.help_count - (running.helps ?? 0);
  askForHelp(player, eUnionHelp.science, `${id}`, { count, seconds });
  return {};
};

/**
 * Without a guild the list is empty, which takes the place of the earlier science attributes;
 * `learned` itself is untouched.
 */
const applyProps = (player: Player) =>
  setGuildProps(player, "science", guildOf(player) ? scienceProps(learnerOf(player).learned) : []);

/** Each help sets a new alarm, so that one may ring when nothing is due. */
function finishLearning(player: Player): void {
  const held = learnerOf(player);
  const [running] = held.learning;
  // Say a help moves the end from 1000 to 940. The alarm at 940 finishes the science, and the one
  // at 1000 finds either no entry or another science that is not yet due.
  if (!running || running.time > player.server.now) return;
  held.learning = [];
  held.learned.push(`${running.id}`);
  endHelp(player, eUnionHelp.science, `${running.id}`);
  applyProps(player);
  // Learning also ends for a player without a guild. He keeps the science, but is sent no message
  // and gains no attributes until he joins one.
  if (guildOf(player)) player.push(eCmdType.unionScienceOver, { numbers: [running.id] });
}
