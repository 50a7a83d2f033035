/** What a member finds around his camp: for himself, and now and then for the whole guild. */
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  enumChatType,
  eChatType,
  eRankType,
  ServerCounter,
  unionSLGState,
  unionSLGType,
} from "../../../client/message/enums";
import { unionSLGEvent } from "../../../client/message/vq/unionWorld";
import { ScienceEffect } from "../../../client/src/module/VQGuildTechnology/rules";
import { whyNoHand } from "../../../client/src/module/VQGuildWorld/rules/armies";
import {
  whyNoCall,
  whyNoSearch,
  whyNoShare,
} from "../../../client/src/module/VQGuildWorld/rules/counts";
import { CALLED_BY_BELL, monsterOf } from "../../../client/src/module/VQGuildWorld/rules/targets";
import {
  type ItemPair,
  VQGuildActiveRewardTbl,
  VQGuildWorldExplore1Tbl,
  VQGuildWorldExploreFixedTbl,
  VQGuildWorldExploreSettingTbl,
  VQGuildWorldExploreTbl,
  VQGuildWorldSettingTbl,
  VQGuildWorldUnlockFogTbl,
} from "../../../client/src/tbl";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { lerp } from "../../../engine/core";
import type { CommandHandler, GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberLeave, requireGuild } from "../../guilds";
import { count, drawByPairs, grant, pay } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { entryAt } from "../../requests";
import { onResidentHours } from "../../residents/hours";
import { dayEnd, resetTime } from "../../resetTime";
import { transientState } from "../../state";
import { postCard } from "../chat/lines";
import { gainGuildExp } from "../guild/treasury";
import { scienceBonus } from "../guildScience";
import { addScore, keennessIn, onRanking, rankedScore, settleRanking } from "../rankings";
import { onTarget, type TargetKind } from "./armies";
import { fightTogether } from "./battles";
import { cellNearCamp, Spots } from "./cells";
import { addEvent, removeEvent, tellEvent } from "./events";
import { mailLeft, report } from "./reports";
import { chargesOf, explorerOf, renewStrength, tellCounts, worldOf } from "./state";

/**
 * Runs each member's radar, from the search to the reward. A search spends charges and puts a find
 * near the camp, on the member's own radar or, for a call for help, among the guild's events. When
 * an army has done its work there, `finish` settles it: it fights if there is a monster group,
 * pays, adds points, and for the member's own finds lets the radar learn, which can start further
 * searches. The week's points open rewards that are claimed in order or mailed when the week ends
 * or the member leaves. A won `mowu` may open the guild's next fog.
 */
const { shiqu, jiemi, zandou, heishi, wabao, jijie, xiezhu, mowu, ewaijiangli } = unionSLGType;
const { explorerScoreRank } = eRankType;

/** Found as often as each other. */
const FINDS = [shiqu, jiemi, zandou, heishi, wabao];
/** Of the searches, so many find somebody who needs a hand, or the way into the next fog. */
const RARE = { help: 0.1, mist: 0.25 };
/**
 * Holds for what the bell calls and for the extra events that fights on the radar bring.
 */
const EXTRA_SECONDS = 4 * 3600;
/**
 * A find of quality 3 is worth 30 points, to a player and to a resident alike.
 */
const POINTS_A_QUALITY = 10;
/** What the residents find by themselves: in so many seconds something worth up to so many qualities. */
const RESIDENTS = { everySeconds: 8 * 3600, most: 4 };
/** `VQGuildActiveReward.type` */
const POINTS_OF_EXPLORATION = 3;

/** When he has last told the others of an event. */
const sharesOf = transientState((_: Player) => new Map<string, number>());

/** The guild's events as he sees them. */
export const eventsFor = (player: Player, guild: Guild): Record<string, unionSLGEvent> =>
  Object.fromEntries(
    Object.entries(worldOf(guild).events).map(([guid, event]) => [
      guid,
      { ...event, isShare: sharesOf(player).get(guid) ?? 0 },
    ]),
  );

export function radar(server: GameServer): void {
  const kind: TargetKind = {
    check: (player, event) => refuseIf(whyNoHand(event, player.username)),
    // This goes by the type alone. Whether there really is a battle is decided in `finish`, by the
    // monster group.
    work: ({ type }) =>
      [zandou, mowu].includes(type) ? unionSLGState.fighting : unionSLGState.gathering,
    settle: finish,
  };

  for (const type of [...FINDS, xiezhu, mowu, ewaijiangli]) onTarget(server, type, kind);
  server.onCommand(eCmdType.unionSLGExplore, explore);
  server.onCommand(eCmdType.unionSLGSummon, summon);
  server.onCommand(eCmdType.unionExtraEventShare, extraEventShare);
  onRanking(server, explorerScoreRank, undefined, {
    among: (player) => guildOf(player)?.members ?? [],
  });

  const explorers = onResidentHours(
    server,
    "explorerResidents",
    RESIDENTS.everySeconds,
    (times) => {
      for (const one of server.residents) {
        const zeal = keennessIn(one, explorerScoreRank);
        // The square keeps all but the keenest low: a zeal of 0.5 gives 1 + 3 × 0.25 = 1.75,
        // rounded to quality 2 and 20 points each time, a zeal of 1 gives quality 4 and 40 points.
        const quality = Math.round(lerp(1, RESIDENTS.most, zeal ** 2));
        if (guildOf(one)) addScore(one, explorerScoreRank, times * quality * POINTS_A_QUALITY);
      }
    },
  );

  // What is due is worked out from the ranking's score, so this has to run while the week's points
  // still stand, before `settleRanking` resets them.
  server.schedule.weekly("guildExplorerRewards", 1, dayEnd(), () => {
    for (const player of server.players) if (guildOf(player)) mailPointRewards(player);
  });
  onMemberLeave(server, (player) => {
    if (!player.isResident) mailPointRewards(player);
  });

  server.schedule.weekly("guildExplorers", 1, resetTime(), () => {
    // Before the ranking is settled, so that what the residents gain here still counts for the
    // week that ends.
    explorers();
    settleRanking(server, explorerScoreRank, { mail: 0, bands: [], resets: true });
  });

  server.onNewDay((player, isNewWeek) => {
    // Done for everybody, connected or not. Only the messages below need a connection and a guild.
    renewStrength(player, isNewWeek);
    if (!player.connection || !guildOf(player)) return;
    tellCounts(player);
    player.push(eCmdType.unionExplorerScoreReward, { numbers: [explorerOf(player).scoreReward] });
  });
  server.onCommand(eCmdType.unionExplorerScoreReward, explorerScoreReward);
}

const explore: CommandHandler<eCmdType.unionSLGExplore> = (player) => {
  const guild = requireGuild(player);
  const { radar: held, radarEvents } = explorerOf(player);
  const { needstrength = 1 } = VQGuildWorldExploreSettingTbl;
  const [charges, time] = chargesOf(player);
  const finds = Object.keys(radarEvents).length;
  const learned = scienceBonus(player, ScienceEffect.RadarEvents);
  refuseIf(whyNoSearch({ level: held.level, charges, finds, learned }));
  // The search comes before the payment: if there is no room, `refuse` throws and no charge is
  // spent.
  const found = search(player, guild) ?? refuse("附近挤满了，挪挪营地再找");
  // `chargesOf` gives the charges as they stand now with their time. Both go back together, the
  // time unchanged.
  held.charges = [charges - needstrength, time];
  held.uses++;
  tellRadar(player);
  return { numbers: [0, found.type, found.point], texts: [found.guid] };
};

const summon: CommandHandler<eCmdType.unionSLGSummon> = (player, [exploreType]) => {
  const guild = requireGuild(player);
  const held = explorerOf(player);
  const [left, time] = held.summons;
  if (exploreType !== CALLED_BY_BELL) refuse(Refused.BadRequest);
  refuseIf(whyNoCall(left));
  const row = rowFor(player, CALLED_BY_BELL) ?? refuse(Refused.NotOpen);
  // Row and cell are found before anything is paid, so a refusal up to here costs nothing.
  const point = cellNearCamp(guild, player) ?? refuse("附近挤满了，挪挪营地再摇");
  player.send(pay(player, VQGuildWorldSettingTbl.callcost));
  held.summons = [left - 1, time];
  tellCounts(player);
  // The row is drawn for the bell's own type, but the event goes onto the map as `zandou`.
  // `finish` still finds the right row, because it looks by `cfgid`. The event belongs to the
  // guild and not to the radar, so it teaches the radar nothing.
  const made = { type: zandou, cfgid: row.id, owner: player, point, seconds: EXTRA_SECONDS };
  return { texts: [addEvent(guild, made)?.guid ?? ""] };
};

const extraEventShare: CommandHandler<eCmdType.unionExtraEventShare> = (player, _, [guid]) => {
  const { server } = player;
  const guild = requireGuild(player);
  // Looks among the guild's events only, so a find on somebody's own radar cannot be shared.
  const event = entryAt(worldOf(guild).events, guid) ?? refuse(Refused.Outdated);
  const shared = sharesOf(player);
  // The wait is counted for each player and event: one member's sharing does not hold up
  // another's.
  refuseIf(whyNoShare(shared.get(guid) ?? 0, server.now));
  const name = monsterOf(event, guild.data.level)?.name;
  postCard(player, enumChatType.family, eChatType.GuildExtraEvent, {
    guid,
    name: name ?? VQGuildWorldExploreTbl.getCfg(event.cfgid)?.name ?? "",
    endTime: event.endTime,
  });
  // Kept twice: for the player, whose own time `eventsFor` shows him, and on the event, for the
  // whole guild.
  shared.set(guid, server.now);
  event.sharedAt = server.now;
  tellEvent(guild, event);
  return { texts: [guid] };
};

/** With all before it that he has not claimed. */
const explorerScoreReward: CommandHandler<eCmdType.unionExplorerScoreReward> = (player, [id]) => {
  requireGuild(player);
  const held = explorerOf(player);
  if (VQGuildActiveRewardTbl.getCfg(id)?.type !== POINTS_OF_EXPLORATION) refuse(Refused.BadRequest);
  if (id <= held.scoreReward) refuse(Refused.AlreadyClaimed);
  const due = duePointRewards(player).filter((row) => row.id <= id);
  // `due` holds only what the points reach, so its last row is `id` only if they reach that far.
  // With 2 claimed and points for 4, asking for 5 leaves 3 and 4, and is refused. With points for
  // 5, rewards 3, 4 and 5 are paid together. This relies on the table being in the order of its
  // ids.
  if (due.at(-1)?.id !== id) refuse(Refused.ConditionUnmet);
  // Everything up to this id now counts as claimed, both for the next claim and for the mail.
  held.scoreReward = id;
  const rewards = due.flatMap(({ reward }) => reward);
  player.send(grant(player, rewards));
  return { numbers: [id] };
};

function duePointRewards(player: Player): VQGuildActiveRewardTbl[] {
  const { scoreReward } = explorerOf(player);
  const points = rankedScore(player, explorerScoreRank);
  return VQGuildActiveRewardTbl.getAllCfg().filter(
    ({ type, id, acitvescore }) =>
      type === POINTS_OF_EXPLORATION && id > scoreReward && points >= acitvescore,
  );
}

function mailPointRewards(player: Player): void {
  const due = duePointRewards(player);
  const held = explorerOf(player);
  // Moved on before the mail goes out, so a second run, say when he leaves after the weekly one,
  // finds nothing due. With nothing due the old mark stays.
  held.scoreReward = due.at(-1)?.id ?? held.scoreReward;
  mailLeft(
    player,
    due.flatMap(({ reward }) => reward),
  );
}

/** Nothing where there is no room around his camp. */
function search(player: Player, guild: Guild): unionSLGEvent | undefined {
  const { chance } = player;
  const mist = nextMist(player, guild);
  // Once the way into the fog is drawn there is no second try with another kind: without a free
  // cell the whole search finds nothing.
  if (mist && chance.random() < RARE.mist) return addToRadar(player, guild, mowu, mist);
  const { helpevent = 0, helpeventtime: seconds } = VQGuildWorldExploreSettingTbl;
  const ownCalls = Object.values(worldOf(guild).events).filter(
    ({ type, xiezhuName }) => type === xiezhu && xiezhuName === player.username,
  );
  const call = rowFor(player, xiezhu);
  // With a fog ahead and calls still allowed, 25% of searches find the way, 7.5% (a tenth of the
  // other 75%) a call for help, and the remaining 67.5% are split evenly among the five usual
  // finds, 13.5% each.
  if (call && ownCalls.length < helpevent && chance.random() < RARE.help)
    return addEvent(guild, { type: xiezhu, cfgid: call.id, owner: player, seconds });
  const type = chance.pick(FINDS);
  const row = rowFor(player, type);
  return row && addToRadar(player, guild, type, row.id);
}

/** By the level of his radar and the quality drawn. Not every kind comes in every quality. */
function rowFor(player: Player, type: number, extra = false): VQGuildWorldExploreTbl | undefined {
  const { level } = explorerOf(player).radar;
  const weights = VQGuildWorldExplore1Tbl.getCfg(level);
  // Extra events draw from weights of their own.
  const quality = drawByPairs(
    player.chance,
    extra ? weights?.extra_qualityrate : weights?.qualityrate,
  );
  const rows = VQGuildWorldExploreTbl.getAllCfg()
    .filter((row) => row.type === type && row.level === level)
    .toSorted((a, b) => a.quality - b.quality);
  // The best row not above the quality drawn, or else the lowest there is. With rows of quality 1,
  // 3 and 4, a draw of 2 takes 1 and a draw of 5 takes 4. With only 3 and 4, a draw of 2 takes 3.
  // Without any row it is undefined.
  return rows.findLast((row) => row.quality <= quality) ?? rows.at(0);
}

/** The row of the one who knows the way into the next fog, unless the radar shows him already. */
function nextMist(player: Player, guild: Guild): number | undefined {
  const fog = nextFog(guild);
  // One at a time on each radar, even if somebody else has meanwhile opened the fog it leads to.
  const isFound = Object.values(explorerOf(player).radarEvents).some(({ type }) => type === mowu);
  if (!fog || isFound) return undefined;
  return VQGuildWorldExploreFixedTbl.getAllCfg().find(({ fog_id }) => fog_id === fog.id)
    ?.Explore_id;
}

/**
 * Fogs open one after another by id. Undefined after the last one, and while the guild's level is
 * too low for the next. The search and `liftFog` both ask here, so they agree on which fog is
 * next.
 */
function nextFog(guild: Guild): VQGuildWorldUnlockFogTbl | undefined {
  const next = VQGuildWorldUnlockFogTbl.getCfg(worldOf(guild).fog + 1);
  return next && next.level <= guild.data.level ? next : undefined;
}

function addToRadar(
  player: Player,
  guild: Guild,
  type: unionSLGType,
  cfgid: number,
): unionSLGEvent | undefined {
  // Looked for first, so a failed attempt uses up no number.
  const point = cellNearCamp(guild, player);
  if (!point) return undefined;
  const held = explorerOf(player);
  // `numbered` only counts up here, so a new find does not take the guid of an earlier one.
  // `finish` tells a radar find from a guild event by whether its guid is among the member's
  // `radarEvents`.
  const event = Object.assign(new unionSLGEvent(), {
    guid: `${player.username}_radar${++held.numbered}`,
    ...{ type, cfgid, point, time: player.server.now, xiezhuName: player.username },
  });
  held.radarEvents[event.guid] = event;
  // A leading 0 adds the event to the radar; `finish` sends 1 to take it off.
  player.push(eCmdType.unionSLGRadarEvent, { numbers: [0], texts: [toJson(event)] });
  return event;
}

export function tellRadar(player: Player): void {
  const { level, exp, uses } = explorerOf(player).radar;
  // The numbers go by position: `chargesOf` fills two places, between the experience and the uses.
  player.push(eCmdType.unionSLGRadarInfo, { numbers: [level, exp, ...chargesOf(player), uses] });
}

function finish([player]: Player[], event: unionSLGEvent, guild: Guild): boolean {
  const row = VQGuildWorldExploreTbl.getCfg(event.cfgid);
  if (!row) return false;
  // The monster for the guild's level comes first, then the row's own group. With neither there is
  // no battle, and the visit counts as won.
  const group = monsterOf(event, guild.data.level)?.monstergroup ?? row.monsterGroup;
  const battle = group ? fightTogether([player], group) : undefined;
  const { radarEvents } = explorerOf(player);
  const isOwn = Object.hasOwn(radarEvents, event.guid);
  const told = {
    eventGuid: event.guid,
    ...{ point: event.point, type: event.type, cfgID: event.cfgid, isPrivate: isOwn },
    ...{ isWin: battle?.isWin ?? true, fightGuid: battle?.fightGuid ?? "" },
    ...{ usernames: [player.username], damages: battle?.damage ?? [] },
  };
  if (!told.isWin) {
    // It waits where it is; the report goes into the list.
    report(player, { ...told, isPrivate: false });
    return false;
  }
  if (isOwn) {
    // Must come before `learn`, which counts the events still on the radar to see how much room is
    // left.
    delete radarEvents[event.guid];
    player.push(eCmdType.unionSLGRadarEvent, { numbers: [1], texts: [toJson(event)] });
  } else removeEvent(guild, event.guid);
  addScore(player, explorerScoreRank, row.quality * POINTS_A_QUALITY);
  // Used only for calls for help. On a radar find this is the name of the finder himself.
  const owner = player.server.findPlayer(event.xiezhuName);
  // An extra reward goes to the whole guild through `share`. Otherwise a battle pays the row as it
  // stands, and only gathered goods grow with the guild's science.
  if (event.type === ewaijiangli) share(player, guild, told, row);
  else report(player, { ...told, reward: battle ? row.reward : gathered(player, row.reward) });
  if (event.type === xiezhu) count(player, ServerCounter.GuildHelps);
  if (event.type === xiezhu && owner) report(owner, { ...told, helpReward: row.reward });
  if (event.type === mowu) liftFog(guild, event, player);
  if (isOwn) learn(player, guild, event.type);
  return true;
}

/** What he carries home of what grew there. */
function gathered(player: Player, goods: readonly ItemPair[]): ItemPair[] {
  const more = scienceBonus(player, ScienceEffect.GatheredGoods) / WHOLE;
  // With 15% more, an amount of 10 becomes 11.5, and `chance.whole` makes a whole number of it.
  return goods.map(([key, amount]) => [key, player.chance.whole(amount * (1 + more))]);
}

/** Everybody in the guild gets his part, at the place where it was found. */
function share(
  player: Player,
  guild: Guild,
  told: Parameters<typeof report>[1],
  { reward }: VQGuildWorldExploreTbl,
): void {
  const held = explorerOf(player);
  // The count goes up for the finder alone, though every member is paid below, himself included.
  held.extraRewards = [held.extraRewards[0] + 1, player.server.now];
  tellCounts(player);
  for (const member of guild.members) report(member, { ...told, isPrivate: true, reward });
}

/** The radar gets better by what it has found, and after some fights it finds more than its owner needs. */
function learn(player: Player, guild: Guild, type: unionSLGType): void {
  const held = explorerOf(player).radar;
  const row = VQGuildWorldExplore1Tbl.getCfg(held.level);
  if (!row) return;
  held.exp += row.exp;
  gainGuildExp(guild, row.unionexp);
  // One level at most for each find, and what is over is kept: with 95 of 100 and 10 more, the
  // radar rises and keeps 5. A row without `need` lets experience add up without a rise.
  if (row.need && held.exp >= row.need) {
    held.exp -= row.need;
    held.level++;
    // `row` was read before the rise, so this is the reward of the level just completed.
    player.send(grant(player, row.reward));
    const { maxeventnumber = 0 } = VQGuildWorldExploreSettingTbl;
    const room = maxeventnumber - Object.keys(explorerOf(player).radarEvents).length;
    // These searches cost no charge and already use the new level. With 3 promised and room for 2,
    // only 2 are made.
    for (let i = 0; i < Math.min(row.uprefresh, room); i++) search(player, guild);
  }
  tellRadar(player);
  // The counter rises for `zandou` alone, since the second half is not reached for other types.
  // With 3 battles needed, the first two return here and the third goes on.
  if (type !== zandou || ++held.battles < (VQGuildWorldExploreSettingTbl.battleeventnumber ?? 1))
    return;
  held.battles = 0;
  const extra = drawByPairs(player.chance, row.extra_eventweight);
  const found = rowFor(player, extra, true);
  const spots = extra === jijie ? Spots.RallyMonsters : undefined;
  // Any other type drawn means that this time there is nothing extra.
  if (found && (extra === ewaijiangli || extra === jijie))
    addEvent(guild, { type: extra, cfgid: found.id, owner: player, spots, seconds: EXTRA_SECONDS });
}

/**
 * The next part of the country is open, and everybody is paid for it. Several may have found the way
 * into the same fog: the first one lifts it.
 */
function liftFog(guild: Guild, { cfgid: cfgID, point }: unionSLGEvent, finder: Player): void {
  // Asked afresh at the end of the march. If two members hold the way into fog 4, the first moves
  // the guild to 4, and the second is then compared with fog 5, so he pays nobody again unless his
  // row leads there too.
  const fog = nextFog(guild);
  const ways = VQGuildWorldExploreFixedTbl.getAllCfg();
  // The same one knows the way into several.
  if (!fog || !ways.some((way) => way.fog_id === fog.id && way.Explore_id === cfgID)) return;
  // Set before the loop, because `taskOf` reads it for the message to each member.
  worldOf(guild).fog = fog.id;
  const told = { type: mowu, cfgID, point, isWin: true, usernames: [finder.username] };
  for (const member of guild.members) {
    // Whoever is away gets the goods through a report; the others get them at once, with the new
    // task.
    if (!member.connection) {
      report(member, { ...told, reward: fog.reward });
      continue;
    }
    const inv = fog.reward ? toJson(grant(member, fog.reward)) : "";
    member.push(eCmdType.unionMistExplore, { numbers: [fog.id], texts: [inv] });
    member.push(eCmdType.unionSLGTask, { numbers: [taskOf(guild)], texts: [""] });
  }
}

/** What the guild is at: the task that opens the next fog. */
export function taskOf(guild: Guild): number {
  const { fog } = worldOf(guild);
  const { getCfg } = VQGuildWorldUnlockFogTbl;
  // After the last fog the task of the current one stays. Where neither has a row it is 0.
  return (getCfg(fog + 1) ?? getCfg(fog))?.task_id ?? 0;
}
