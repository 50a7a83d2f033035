/** The maze of the forbidden ground: a new one each week, in which a guild looks for treasures. */
import { alarm } from "../../alarm";
import {
  eChatType,
  enumChatType,
  eTeamtype,
  FunctionOpenType,
  RestrictGridContent,
  RestrictShareKind,
  ServerCounter,
} from "../../../client/message/enums";
import { CurrencyGS2C } from "../../../client/message/game/CurrencyGS2C";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import {
  mazeCellIndex,
  mazeCellXy,
  OpenRestrictGridC2GS,
  OpenRestrictGridGS2C,
  RestrictInform,
  RestrictLayerMsg,
  RestrictLogData,
  RestrictUserData,
  ShareRestrictOnFamilyChatC2GS,
  TakeRestrictRewardC2GS,
  TakeRestrictRewardGS2C,
} from "../../../client/message/game/RestrictMsg";
import { readCard } from "../../../client/message/vq/chatCards";
import { stockOf } from "../../../client/message/applyInventory";
import {
  ACTION_POINT,
  areaOfTitle,
  countTreasures,
  FIND_POINTS,
  guardGroupOf,
  LOGS_KEPT,
  MAZE_SIDE,
  neighboursOf,
  parseGuardFightId,
  regained,
  START_CELL,
} from "../../../client/src/module/VQRestrictArea/rules";
import { RestrictAchieveTbl, RestrictAreaTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import {
  allGuilds,
  findGuild,
  type Guild,
  guildOf,
  LEFT_MAIL,
  onMemberJoin,
  onMemberLeave,
  requireGuild,
} from "../../guilds";
import type { Player } from "../../Player";
import { count, drawLoot, grant, hasEarnedFunction, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { onResidentHours } from "../../residents/hours";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";
import { findLine, postCard } from "../chat/lines";
import { renewFaces } from "../faces";
import { againstGroup, onServerFight } from "../fights";
import { sendMail } from "../mails";
import { layoutOfLayer } from "./layouts";

const { Fight, Fight2, Nothing, SmallFind, Treasure } = RestrictGridContent;
const CERTAIN = 10_000;
const UNCLAIMED_MAIL = 2900;
const TIRED = "行动力用完了，歇一会儿";
/** A resident of the guild finds something now and then. */
const RESIDENTS = { everySeconds: 3600, chance: 0.7 };
/** So long he looks for the map that somebody has asked for. */
const ANSWER_SECONDS = [20, 90] as const;

/**
 * The seed settles the layout of every layer for the week. `since` marks the week itself: each
 * maze copies it when it begins, and a fight that ends under another `since` belongs to a week
 * gone by.
 */
export const weekOf = stateOf("restrictWeek", (server: GameServer) => ({
  seed: server.chance.int(1, 2 ** 30),
  since: server.now,
}));

/** What a guild has found this week, or somebody who is in none. */
const newFinds = () => ({
  points: 0,
  logs: [] as RestrictLogData[],
  /** By layer: the user names of those who have found all that it holds. */
  lucky: [] as string[][],
});
/**
 * Same shape as `findsAlone`, so that `findsOf` can hand out either. Both are overwritten in place
 * each week, with fresh lists from `newFinds` for each holder.
 */
export const findsOfGuild = stateOf("restrictFinds", (_: Guild) => newFinds());
export const findsAlone = playerState("restrictAlone", newFinds);
/**
 * Membership alone decides which record counts. Finds made alone are neither merged into the
 * guild's nor deleted when he joins; they count again once he is in no guild.
 */
const findsOf = (player: Player) => {
  const guild = guildOf(player);
  return guild ? findsOfGuild(guild) : findsAlone(player);
};

/**
 * `layers[layer]` is the layer he stands on, and `layer` counts from 0. `opened` maps a cell to
 * its content. `taken` holds the goals that he has claimed and also those that were mailed to him,
 * so neither way pays a goal twice.
 */
const mazeOf = playerState("restrictMaze", () => ({
  /** 0 before the first. */
  area: 0,
  since: 0,
  layer: 0,
  /** When the last action point came back; 0 while none is missing. */
  pointTime: 0,
  taken: [] as number[],
  layers: [] as { at: number; opened: Record<string, number> }[],
}));

/**
 * Carries ids only and looks up guild and resident when it rings: if the guild is gone by then, or
 * has no resident left, nobody answers.
 */
const answerLater = alarm(
  "restrictAnswer",
  (server, { guildId, line }: { guildId: string; line: string }) => {
    const guild = findGuild(server, guildId);
    const mate = guild?.members.find((member) => member.isResident);
    if (mate) answerAs(mate, line);
  },
);

export function restrictArea(server: GameServer): void {
  /** Some time in the hour that ended so many hours ago; now for the running one. */
  const momentOf = (ago: number) => {
    const { everySeconds } = RESIDENTS;
    // For `ago` 2 this gives a moment between 7,200 and 10,799 seconds back, for `ago` 1 one
    // between 3,600 and 7,199. The hours never overlap.
    return server.now - ago * everySeconds - (ago > 0 ? server.chance.int(0, everySeconds - 1) : 0);
  };
  const searches = onResidentHours(server, "restrictResidents", RESIDENTS.everySeconds, (hours) => {
    for (const guild of allGuilds(server)) {
      const residents = guild.members.filter((member) => member.isResident);
      // Oldest hour first, because `noteFind` appends to the log and drops entries from its front:
      // in any other order the log would be out of time. Ten hours bring a guild about seven
      // finds.
      for (let ago = hours - 1; ago >= 0 && residents.length > 0; ago--)
        if (server.chance.random() < RESIDENTS.chance)
          noteFind(server.chance.pick(residents), -1, momentOf(ago));
    }
  });
  // The order matters. The residents' finds must be booked before the unclaimed goals are mailed,
  // and the mails need the old points and mazes. The new `since` and the emptied finds must stand
  // before `begin`, which copies the one and sends the other to the client.
  server.schedule.weekly("restrictWeek", 1, resetTime(), () => {
    searches();
    for (const player of server.players) mailUnclaimed(player);
    Object.assign(weekOf(server), { seed: server.chance.int(1, 2 ** 30), since: server.now });
    for (const guild of allGuilds(server)) Object.assign(findsOfGuild(guild), newFinds());
    for (const player of server.players) {
      Object.assign(findsAlone(player), newFinds());
      // Whoever has no maze yet gets none here; `beginFirst` gives him his first.
      if (mazeOf(player).area > 0) begin(player);
    }
  });

  server.onEnter((player) => {
    // Before anything is told, so that the record sent on entering holds the finds of the hours
    // gone by.
    if (guildOf(player)) searches();
    settlePoints(player);
    // `begin` has told the client already, so `tell` is needed only where no maze was begun.
    if (!beginFirst(player)) tell(player);
  });

  // His purse and the list of plays show what is booked.
  server.onSecond(() => {
    // `settlePoints` is true only when the clock has moved, so the whole record does not go out
    // every second.
    for (const player of server.online) if (settlePoints(player)) tell(player);
  });

  server.onAnswered((player) => void beginFirst(player));

  // With the guild changes whose finds count. What he had reached alone, and the new one has not, is mailed.
  onMemberJoin(server, (player, guild) => {
    const { points } = findsOfGuild(guild);
    // His own finds are passed explicitly, since `findsOf` follows his guild. With 50 points
    // alone, 30 in the guild and goals at 20 and 40, only the goal at 40 is mailed; the one at 20
    // he can still claim.
    if (!player.isResident) mailUnclaimed(player, findsAlone(player), LEFT_MAIL, points);
    tell(player);
  });

  onMemberLeave(server, (player, guild) => {
    if (!player.isResident) {
      // First the residents' finds up to now, as they count toward the goals he is owed. Mailed
      // goals enter `taken`, so his points alone cannot bring them a second time.
      searches();
      mailUnclaimed(player, findsOfGuild(guild), LEFT_MAIL);
    }
    tell(player);
  });
  server.onRecord(OpenRestrictGridC2GS, openRestrictGrid);

  onServerFight(server, eTeamtype.wangWangMaze, (player, { row }) => {
    const [layer, cell] = parseGuardFightId(row);
    // Runs before the fight and again when it is settled: in between he may have moved, opened the
    // cell or spent his last point.
    const check = () => {
      const maze = mazeOf(player);
      const here = maze.layers[layer];
      const area = RestrictAreaTbl.getCfg(maze.area) ?? refuse(Refused.NotOpen);
      if (layer !== maze.layer || !here || cell in here.opened) refuse(Refused.Outdated);
      if (!neighboursOf(here.at).includes(cell)) refuse(Refused.BadRequest);
      // Only `Fight` is fought. A `Fight2` is decided by chance in `openRestrictGrid` and never
      // comes here.
      if (layoutOfLayer(area, weekOf(server).seed, layer)[cell] !== Fight) refuse(Refused.Outdated);
      if (!hasPoint(player, area)) refuse(TIRED);
      return area;
    };
    // Remembered from before the fight: `begin` writes a new `since` into the maze, which is how
    // `settle` notices that the week has turned.
    const { since } = mazeOf(player);
    // The area is kept for its reward as well, because a maze begun meanwhile may lie in another
    // one.
    const begunIn = check();
    return {
      fight: againstGroup(player, guardGroupOf(begunIn.id)),
      settle({ isWin, isVoid }) {
        if (isVoid) return;
        // The week has taken its maze away meanwhile: the guard pays, and no point is spent.
        if (mazeOf(player).since !== since) {
          if (isWin) player.send(grant(player, begunIn.reward_2));
          return;
        }
        const area = check();
        // Won or lost, the fight costs a point. Only a win opens the cell and moves him there;
        // after a loss the guard still stands.
        spendPoint(player, area);
        // The maze shows no settlement of its own: its reward goes ahead of the closing reply.
        if (isWin) player.send(open(player, area, layer, cell, Fight));
        tell(player);
      },
    };
  });

  server.onRecord(TakeRestrictRewardC2GS, takeRestrictReward);
  server.onRecord(ShareRestrictOnFamilyChatC2GS, shareRestrictOnFamilyChat);
}

/**
 * True only if a maze was begun just now, and with it the client told. Safe to repeat: whoever has
 * a maze, too low a title or not yet the function gets false and nothing changes.
 */
function beginFirst(player: Player): boolean {
  if (mazeOf(player).area > 0 || !areaOfTitle(player.data.cLv)) return false;
  if (!hasEarnedFunction(player, FunctionOpenType.RestrictArea, player.server.now)) return false;
  begin(player);
  return true;
}

function openRestrictGrid(player: Player, { layer, x, y }: OpenRestrictGridC2GS): void {
  const { server } = player;
  requireFunction(player, FunctionOpenType.RestrictArea, server.now);
  wholeNumber(x, 1, MAZE_SIDE);
  wholeNumber(y, 1, MAZE_SIDE);
  const cell = mazeCellIndex(x, y);
  const maze = mazeOf(player);
  const area = RestrictAreaTbl.getCfg(maze.area) ?? refuse(Refused.NotOpen);
  // Asking for the layer below is a descent and no step, so it goes off before the checks on the
  // current layer.
  if (layer === maze.layer + 1) return goDown(player, area, cell);
  const here = maze.layers[layer];
  if (layer !== maze.layer || !here) return refuseStep(player, Refused.Outdated);
  if (cell === here.at) return tell(player);
  if (!neighboursOf(here.at).includes(cell)) return refuseStep(player, Refused.BadRequest);
  // Opened ground costs nothing to walk on, but still only from one neighbouring cell to the next.
  if (cell in here.opened) {
    here.at = cell;
    return tell(player);
  }
  // Comes before the content is read: without a point he learns nothing about the cell.
  if (!hasPoint(player, area)) return refuseStep(player, TIRED);

  const content = layoutOfLayer(area, weekOf(server).seed, layer)[cell];
  const answer = OpenRestrictGridGS2C.with({ layer, x, y, content });
  // He can be beaten by the player himself only, and that is when the step is paid.
  if (content === Fight) {
    player.send(answer);
    return tell(player);
  }
  spendPoint(player, area);
  // Everything but `Fight2` succeeds. With a `victory_rate` of 6,000 a `Fight2` falls in about six
  // of ten tries; a failure costs the point and leaves the cell closed, so he may try again.
  answer.isWin = content !== Fight2 || player.chance.random() * CERTAIN < area.victory_rate;
  if (answer.isWin) answer.invArr = [open(player, area, layer, cell, content)];
  player.send(answer);
  tell(player);
}

function takeRestrictReward(player: Player, { idx }: TakeRestrictRewardC2GS): void {
  const row = RestrictAchieveTbl.getCfg(idx) ?? refuse(Refused.BadRequest);
  const maze = mazeOf(player);
  if (maze.area === 0) refuse(Refused.NotOpen);
  if (maze.taken.includes(idx)) refuse(Refused.AlreadyClaimed);
  if (findsOf(player).points < row.achieve) refuse(Refused.ConditionUnmet);
  maze.taken.push(idx);
  // Points that have come back are booked before the reward raises the stock. With a maximum of
  // 10, a stock of 6, three points due and a reward of 5, the reward booked first would leave no
  // room under the maximum for those three.
  settlePoints(player);
  player.send(grant(player, [...row.reward, [ACTION_POINT, row.active]]));
  tellPoints(player);
  // Once more, because the reward may have filled the stock: this sets the clock to 0 before the
  // record and the reply carry it.
  settlePoints(player);
  tell(player);
  const actionPoint = stockOf(player.data, ACTION_POINT);
  player.send(TakeRestrictRewardGS2C.with({ idx, actionPoint, actionPointTime: maze.pointTime }));
}

function shareRestrictOnFamilyChat(
  player: Player,
  { shareType, layer, parentChatId }: ShareRestrictOnFamilyChatC2GS,
): void {
  const { server } = player;
  const guild = requireGuild(player);
  const maze = mazeOf(player);
  wholeNumber(shareType, RestrictShareKind.Share, RestrictShareKind.Request);
  // Only layers he has reached exist in the list. They count from 0 here and from 1 on the cards,
  // hence the `+ 1` below.
  if (!maze.layers[wholeNumber(layer, 0)]) refuse("还没走到那一层");
  if (shareType === RestrictShareKind.Request) {
    const line = postCard(player, enumChatType.family, eChatType.RestrictRequest, {
      layer: layer + 1,
    });
    answerLater(server, server.now + server.chance.int(...ANSWER_SECONDS), {
      guildId: guild.id,
      line: line.uuid,
    });
    return;
  }
  // An answer must show the very layer that the line asked for.
  if (parentChatId && requestedLayer(player, parentChatId) !== layer) refuse(Refused.BadRequest);
  const kind = parentChatId ? eChatType.RestrictAnswer : eChatType.RestrictShare;
  postCard(player, enumChatType.family, kind, mapOf(player, layer, maze.layers[layer].opened));
}

/** A new maze, with the week's first action points. */
function begin(player: Player): void {
  const area = areaOfTitle(player.data.cLv);
  if (!area) return;
  // Books what is due under the old area's maximum and pace before the area is overwritten. Before
  // the first maze it does nothing.
  settlePoints(player);
  Object.assign(mazeOf(player), {
    area: area.id,
    since: weekOf(player.server).since,
    layer: 0,
    taken: [],
    layers: [newLayer()],
  });
  // Fills up to `active` and never takes away: with 20 as the mark, a stock of 5 gets 15 more, and
  // a stock of 25 stays.
  const missing = area.active - stockOf(player.data, ACTION_POINT);
  if (missing > 0) grant(player, [[ACTION_POINT, missing]]);
  mazeOf(player).pointTime = player.server.now;
  tellPoints(player);
  tell(player);
}

/**
 * Made anew for each layer, so that no two share `opened`. The start cell counts as opened from
 * the beginning, so a single entry means that he has opened nothing himself.
 */
const newLayer = () => ({
  at: START_CELL,
  opened: { [START_CELL]: Nothing } as Record<string, number>,
});

function goDown(player: Player, area: RestrictAreaTbl, cell: number): void {
  const maze = mazeOf(player);
  const found = countTreasures(Object.values(maze.layers[maze.layer].opened));
  // With a `map_number` of 3 the layers are 0 to 2, and from 2 there is no way down. Going down
  // costs no point and does not depend on where he stands.
  if (cell !== START_CELL || maze.layer + 1 >= area.map_number || found < area.treasure)
    return refuseStep(player, Refused.ConditionUnmet);
  maze.layer++;
  maze.layers.push(newLayer());
  tell(player);
}

/** The client has moved its dog already: he is put back. */
function refuseStep(player: Player, why: Refused | string): never {
  tell(player);
  refuse(why);
}

function open(
  player: Player,
  area: RestrictAreaTbl,
  layer: number,
  cell: number,
  content: number,
): InventoryAddGS2C {
  const here = mazeOf(player).layers[layer];
  // Must come before the treasures are counted, as the cell just opened has to be among them. The
  // caller has checked the step and the point; the returned message is left for it to send.
  here.opened[cell] = content;
  here.at = cell;
  count(player, ServerCounter.MazeCells);
  if (content === Treasure) {
    const isLast = countTreasures(Object.values(here.opened)) === area.treasure;
    noteFind(player, isLast ? layer : -1);
  }
  const { chance } = player;
  if (content === SmallFind) return grant(player, drawLoot(chance, area.reward_1));
  if (content === Treasure) return grant(player, drawLoot(chance, area.reward_3));
  // Both kinds of guard pay `reward_2`; an empty cell still yields a message, with nothing in it.
  return grant(player, content === Nothing ? [] : area.reward_2);
}

/** `layer` is the one that he has finished with it, else -1. */
function noteFind(player: Player, layer: number, createTime = player.server.now): void {
  const guild = guildOf(player);
  const finds = findsOf(player);
  const { nickname, headIcon, cLv } = player.data;
  const log = RestrictLogData.with({
    username: player.username,
    createTime,
    nickname,
    headIcon,
    cLv,
  });
  finds.points += FIND_POINTS;
  finds.logs.push(log);
  if (finds.logs.length > LOGS_KEPT) finds.logs.shift();
  if (layer >= 0) {
    // Fills the gaps up to his layer: if layer 2 is the first to be finished, two empty lists come
    // before the one with his name.
    while (finds.lucky.length <= layer) finds.lucky.push([]);
    finds.lucky[layer].push(player.username);
  }
  // What was found while nobody was there comes with the whole record.
  if (createTime < player.server.now) return;
  const inform = { idx: layer, name: layer < 0 ? "" : nickname, restricPoint: finds.points };
  // Mates who are online hear of it, or he alone if he has no guild. Those without a maze are
  // passed over.
  for (const member of guild?.online ?? [player])
    if (mazeOf(member).area > 0)
      member.send(RestrictInform.with({ ...inform, log: log.copyOne() }));
}

const pointsOf = (player: Player, area: RestrictAreaTbl) => ({
  stock: stockOf(player.data, ACTION_POINT),
  most: area.active_max,
  since: mazeOf(player).pointTime,
  secondsEach: area.active_recover,
});

const hasPoint = (player: Player, area: RestrictAreaTbl): boolean => {
  const points = pointsOf(player, area);
  // Counts points that have come back but are not booked yet; `spendPoint` books them before it
  // pays.
  return points.stock + regained(points, player.server.now) > 0;
};

/** Books the action points that have come back. True if the client counts from another time now. */
function settlePoints(player: Player): boolean {
  const maze = mazeOf(player);
  const area = RestrictAreaTbl.getCfg(maze.area);
  if (!area) return false;
  const { pointTime } = maze;
  const points = pointsOf(player, area);
  // Negative when rewards have lifted the stock above the maximum; then nothing is booked and
  // nothing taken.
  const back = Math.min(regained(points, player.server.now), area.active_max - points.stock);
  if (back > 0) {
    grant(player, [[ACTION_POINT, back]]);
    // Moves on by whole points and not to the present, so that a begun one is not lost: at 600
    // seconds each, 1,500 seconds book two points and leave 300 toward the third.
    maze.pointTime += back * area.active_recover;
    tellPoints(player);
  }
  if (stockOf(player.data, ACTION_POINT) >= area.active_max) maze.pointTime = 0;
  return maze.pointTime !== pointTime;
}

function spendPoint(player: Player, area: RestrictAreaTbl): void {
  settlePoints(player);
  pay(player, [[ACTION_POINT, 1]]);
  tellPoints(player);
  const maze = mazeOf(player);
  const isMissing = stockOf(player.data, ACTION_POINT) < area.active_max;
  // A clock that runs already is left alone, or each step would throw away the time waited so far.
  // From 12 points with a maximum of 10, a step to 11 starts none.
  if (isMissing && maze.pointTime === 0) maze.pointTime = player.server.now;
}

/** Alone, the record sets the currency: nothing floats up for a step. */
function tellPoints(player: Player): void {
  const val = stockOf(player.data, ACTION_POINT);
  player.send(CurrencyGS2C.with({ key: ACTION_POINT, val }));
}

function tell(player: Player): void {
  const maze = mazeOf(player);
  // Lets callers tell without asking first: whoever is offline or has no maze gets nothing.
  if (!player.connection || maze.area === 0) return;
  const finds = findsOf(player);
  // The finds keep user names, so a player who has renamed himself appears under his present
  // nickname.
  const nameNow = (username: string) =>
    player.server.findPlayer(username)?.data.nickname ?? username;
  player.send(
    RestrictUserData.with({
      createTime: maze.since,
      area: maze.area,
      myLayer: maze.layer,
      layerArr: maze.layers.map(({ at, opened }) =>
        RestrictLayerMsg.with({ currPosIndex: at, openedGrid: { ...opened } }),
      ),
      luckyUsername: maze.layers.map((_, layer) => (finds.lucky[layer] ?? []).map(nameNow)),
      actionPointTime: maze.pointTime,
      takenRewardIdx: [...maze.taken],
      logArr: renewFaces(player.server, finds.logs).map((log) => log.copyOne()),
      restricPoint: finds.points,
    }),
  );
}

/**
 * Only to whoever has opened a slab himself: his mates would fill the box of one who stays away. Goals up
 * to `claimable` points he can still claim, with the action points that no mail holds.
 */
function mailUnclaimed(
  player: Player,
  { points } = findsOf(player),
  mail = UNCLAIMED_MAIL,
  claimable = 0,
): void {
  const { layers, taken } = mazeOf(player);
  // Also true for an empty list, so a player who never had a maze gets no mail.
  if (layers.every(({ opened }) => Object.keys(opened).length === 1)) return;
  const due = RestrictAchieveTbl.rows.filter(
    ({ id, achieve }) => achieve <= points && achieve > claimable && !taken.includes(id),
  );
  if (due.length === 0) return;
  // Marked here so that neither a claim nor a later mail pays these goals again; the next `begin`
  // empties the list.
  taken.push(...due.map(({ id }) => id));
  sendMail(player, mail, { reward: due.flatMap(({ reward }) => reward), isPaid: false });
}

function mapOf(player: Player, layer: number, opened: Record<string, number>) {
  const cells = Object.entries(opened).map(([at, content]) => [...mazeCellXy(Number(at)), content]);
  return { layer: layer + 1, createTime: weekOf(player.server).since, cells };
}

/** The layer that a line in the guild's chat asks for. */
function requestedLayer(player: Player, uuid: string): number {
  const line = findLine(player, enumChatType.family, uuid) ?? refuse(Refused.Outdated);
  const card = readCard(line.z7z8Str);
  if (card?.kind !== eChatType.RestrictRequest) refuse(Refused.BadRequest);
  // Back from the card's count, which starts at 1, to the index used in `layers`.
  return (card.data as { layer: number }).layer - 1;
}

/** A resident has walked half of it, and on until he had one of the treasures. */
function answerAs(mate: Player, line: string): void {
  const { server } = mate;
  const layer = requestedLayer(mate, line);
  const layout = layoutOfLayer(RestrictAreaTbl.rows[0], weekOf(server).seed, layer);
  const seen = new Set([START_CELL]);
  // Grows from the start cell by neighbours only, so the map hangs together. It ends when half the
  // cells are seen and the first treasure in the layout is among them. A cell that borders several
  // seen ones is listed several times and so is likelier to be picked.
  while (seen.size < layout.length / 2 || !seen.has(layout.indexOf(Treasure)))
    seen.add(server.chance.pick([...seen].flatMap(neighboursOf).filter((at) => !seen.has(at))));
  const opened = Object.fromEntries([...seen].map((at) => [at, layout[at]]));
  postCard(mate, enumChatType.family, eChatType.RestrictAnswer, mapOf(mate, layer, opened));
}
