/*
 * Keeps each player's titles, frames and chat frames in titleData, with eT as the second at which
 * one ends and 0 for those without an end. Nearly everything runs through settle, which is called
 * on waking, after answers and in a regular sweep. It clears what has run out, notes the lasting
 * look, judges achievements, hands out earned looks, unpacks their items from the bag and finally
 * works out the attributes. Players without a connection get a shorter pass, while residents are
 * settled as they grow. Wearing and dropping a title are the two requests that the client makes.
 */
import {
  enumInvZ7Z8Str,
  FunctionOpenType,
  GrowthLine,
  TitleNoticeKind,
} from "../../client/message/enums";
import {
  OneTAData,
  OneTAPData,
  OneTitleData,
  TitleData,
  TitleNoticeMsg,
} from "../../client/message/game/TitleMsg";
import { hasExpired, titleOfItem } from "../../client/src/module/VQHeadTitle/rules";
import {
  frameProps,
  isHadForGood,
  titleProps,
} from "../../client/src/module/VQHeadTitle/rules/achievements";
import { sumProps } from "../../client/src/module/VQProp/attributes";
import { getLineProps, setLineProps } from "../../client/src/module/VQProp/growthLines";
import { frameOf, headOf, ownsLook, packHead } from "../../client/src/module/VQSettings/rules";
import {
  conditionProgress,
  VQChatBgTbl,
  VQFriendshipLedgerTbl,
  VQHeadFrameTbl,
  VQHeadTbl,
  VQHeadTitleAchievenmentTbl,
  type VQHeadTitleTbl,
  VQItemTbl,
  VQPetTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { guildOf } from "../guilds";
import type { Player } from "../Player";
import {
  deposit,
  grant,
  hasEarnedFunction,
  refreshPower,
  standingOf,
  sync,
  turnInto,
} from "../players";
import { Refused, refuse } from "../refuse";
import { onGrowth } from "../residents/growth";
import { playerState } from "../state";
import { broadcast } from "./chat/lines";
import { tellNewFace } from "./faces";
import { THREAD } from "./fashion/wardrobe";
import { circleOf } from "./friends/ties";
import { sendMail } from "./mails";
import { allPets } from "./pets/herd";

/** An achievement's type from here up is this plus a condition; below, it is a counter. */
const FIRST_CONDITION = 100;
const SWEEP_SECONDS = 60;
const NEW_TITLE_NOTICE = 1302;
/** A title has a window for it. */
const FRAME_OVER_MAIL = 2300;
/**
 * The item is given from this many ties upward, so exactly 20 are enough.
 */
const FRIENDS_FRAME = { item: 7523, friends: 20 };
const GUILD_FRAME = { item: 7524, level: 5 };

/** The title and the frame that he has worn last of those he has for good. They come back after a limited one. */
const lastingOf = playerState("lastingLooks", () => ({ title: 0, frame: 0 }));

/** Head titles and frames: their items, their ends, their achievements and their attributes. */
export function headTitles(server: GameServer): void {
  // Residents are passed over here because their growth settles them below.
  const settlePlayer = (player: Player) => {
    if (!player.isResident) settle(player);
  };
  server.onWake(settlePlayer);
  server.onAnswered(settlePlayer);
  onGrowth(server, (resident) => {
    const { headIcon, titleData } = resident.data;
    // The frame that a resident wears is entered in his list directly, with no item passing
    // through his bag.
    const frame = VQHeadFrameTbl.getCfg(frameOf(headIcon))?.unlock;
    if (frame && !isHadForGood(titleData, frame))
      titleData.hfArr.push(OneTitleData.with({ cfgId: frame }));
    settle(resident);
  });
  // Time runs out without any request, so the sweep catches ends that neither waking nor an answer
  // would notice.
  server.schedule.every("headTitles", SWEEP_SECONDS, () => {
    for (const player of server.players) (player.connection ? settle : settleAbsent)(player);
  });

  server.onRecord(TitleNoticeMsg, (player, request) => {
    const { data } = player;
    const { oneArr } = data.titleData;
    const title = oneArr.find(({ cfgId }) => cfgId === request.val);
    // A title is over from the very second of its eT. One with an eT of 0 has no end, so it can't
    // be dropped, and a title that isn't listed is refused in the same way.
    const isOver = title !== undefined && title.eT > 0 && title.eT <= server.now;
    if (request.type === TitleNoticeKind.Wear) {
      // The value 0 takes the title off and needs no entry in the list.
      if (request.val !== 0 && (!title || isOver)) refuse(Refused.ConditionUnmet);
      data.curTitle = request.val;
    } else if (request.type === TitleNoticeKind.Drop) {
      if (!isOver) refuse(Refused.TooEarly);
      oneArr.splice(oneArr.indexOf(title), 1);
    } else refuse(Refused.BadRequest);
    player.send(request);
    // The client first gets its request back. If the dropped title was the worn one, a second
    // message then puts on the lasting title, or none if that is 0.
    if (request.type !== TitleNoticeKind.Drop || data.curTitle !== request.val) return;
    data.curTitle = lastingOf(player).title;
    player.send(TitleNoticeMsg.with({ type: TitleNoticeKind.Wear, val: data.curTitle }));
  });
}

/** An expired title gives nothing, but stays listed until its owner has been told. */
function settle(player: Player): void {
  const { data } = player;
  // The order matters: awards and earned looks may put items into the bag, so unpacking follows
  // them, and the attributes come last to count everything gained in this pass.
  dropExpiredFrames(player);
  noteLasting(player);
  judgeAchievements(player);
  for (const item of earnedLooks(player))
    if (!ownsLook(data, { id: item, unlock: item })) giveLook(player, item);
  unpackItems(player);
  settleProps(player);
}

/** What has run out comes off whoever is away, too: others see him every day. */
function settleAbsent(player: Player): void {
  if (player.isResident) return;
  const { data, server } = player;
  const { curTitle, headIcon } = data;
  dropExpiredFrames(player);
  const worn = data.titleData.oneArr.find(({ cfgId }) => cfgId === curTitle);
  // Just the worn title changes. The expired entry stays in oneArr, where its owner can still drop
  // it.
  if (worn && hasExpired(worn, server.now)) data.curTitle = lastingOf(player).title;
  settleProps(player);
  if (data.curTitle !== curTitle || data.headIcon !== headIcon) tellNewFace(player);
}

/**
 * A limited look leaves the note as it was: whoever wears title 5 for good and then puts on a
 * limited 9 still has 5 noted. Wearing nothing is noted too, as 0.
 */
function noteLasting(player: Player): void {
  const { curTitle, headIcon, titleData } = player.data;
  const lasting = lastingOf(player);
  const frame = frameOf(headIcon);
  const item = VQHeadFrameTbl.getCfg(frame)?.unlock;
  const isLimited = (list: OneTitleData[], id = 0) =>
    list.some(({ cfgId, eT }) => cfgId === id && eT > 0);
  if (!isLimited(titleData.oneArr, curTitle)) lasting.title = curTitle;
  if (!isLimited(titleData.hfArr, item)) lasting.frame = frame;
}

function settleProps(player: Player): void {
  const { data, server } = player;
  // frameProps is given no time, so expired frames must have left the list before this. titleProps
  // gets the clock because ended titles remain listed.
  const props = sumProps([titleProps(data.titleData, server.now), frameProps(data.titleData)]);
  // This runs after every answer, so the power is worked out again only when the sums differ.
  if (props.join() === getLineProps(GrowthLine.Title, data).join()) return;
  setLineProps(GrowthLine.Title, data, props);
  refreshPower(player);
}

function dropExpiredFrames(player: Player): void {
  const { data, server } = player;
  const expired = data.titleData.hfArr.filter((one) => hasExpired(one, server.now));
  if (expired.length === 0) return;
  data.titleData.hfArr = data.titleData.hfArr.filter((one) => !expired.includes(one));
  const worn = VQHeadFrameTbl.getCfg(frameOf(data.headIcon));
  // The icon packs head and frame together. The frame is replaced by the lasting one and the head
  // is kept.
  if (expired.some(({ cfgId }) => cfgId === worn?.unlock))
    data.headIcon = packHead(lastingOf(player).frame, headOf(data.headIcon));
  for (const { cfgId } of expired)
    sendMail(player, FRAME_OVER_MAIL, { values: [VQItemTbl.getCfg(cfgId)?.name ?? ""] });
  sync(player, "titleData", "headIcon");
}

/**
 * The item of a title or a frame leaves the bag as soon as it has come, and its time begins. What
 * he has for good is worth as much as a second piece of clothes.
 */
function unpackItems(player: Player): void {
  const { bagData, titleData } = player.data;
  const frames = new Map(VQHeadFrameTbl.getAllCfg().map((row) => [row.unlock, row]));
  const chatFrames = new Set(VQChatBgTbl.getAllCfg().map((row) => row.unlock));
  // The filter makes a list of its own, so changes to the bag during the loop don't disturb it.
  for (const { id, num } of bagData.itemArr.filter((item) => item.num > 0)) {
    const [title, frame] = [titleOfItem(id), frames.get(id)];
    let spare = num;
    // Whatever is had for good must not reach give, where added seconds would set an end to it.
    // All its pieces are spare.
    if (!isHadForGood(titleData, id)) {
      if (title) giveTitle(player, id, title, num);
      else if (frame) give(player, id, titleData.hfArr, id, frame.duration * num);
      else if (chatFrames.has(id)) give(player, id, titleData.chatArr, id, 0);
      else continue;
      // Two may have come at once.
      spare = isHadForGood(titleData, id) ? num - 1 : 0;
      // Three pieces of a lasting title: one is used and two become THREAD. Three of a title
      // lasting 100 seconds: all are used, for 300 seconds, and none is spare.
      player.send(deposit(player, [[id, num - spare]]));
    }
    if (spare > 0) player.send(turnInto(player, id, spare, [[THREAD, spare]]));
  }
}

/** Everybody hears of a title that is new to him. */
function giveTitle(player: Player, itemId: number, title: VQHeadTitleTbl, count = 1): void {
  const { titleData, nickname } = player.data;
  // This has to be asked before give, which adds the entry. A longer time for a listed title is
  // not announced.
  const isNew = !titleData.oneArr.some(({ cfgId }) => cfgId === title.id);
  give(player, itemId, titleData.oneArr, title.id, title.duration * count);
  if (isNew && player.connection)
    broadcast(player.server, NEW_TITLE_NOTICE, nickname, title.title_name);
}

/** 0 seconds are for good; others add to what is left. The client is told by the item's id. */
function give(
  player: Player,
  itemId: number,
  list: OneTitleData[],
  cfgId: number,
  seconds: number,
): void {
  let held = list.find((one) => one.cfgId === cfgId);
  if (!held) list.push((held = OneTitleData.with({ cfgId })));
  // With 100 seconds left, 50 more make 150. If the end has passed, the 50 count from now, so the
  // gap costs nothing.
  held.eT = seconds > 0 ? Math.max(held.eT, player.server.now) + seconds : 0;
  player.send(OneTitleData.with({ cfgId: itemId, eT: held.eT }));
}

/** Titles wait for their function; heads and frames come from the first day. */
function judgeAchievements(player: Player): void {
  const { titleData } = player.data;
  const hasTitles = hasEarnedFunction(player, FunctionOpenType.HeadTitle, player.server.now);
  const counts = new Map<number, Record<number, number>>();
  for (const row of VQHeadTitleAchievenmentTbl.getAllCfg()) {
    if (TitleData.getOneTA(titleData, row.id) || (!hasTitles && titleOfItem(row.reward))) continue;
    // The type is entered even if none of its rows has progress, so that the loop below can clear
    // a record that no longer holds.
    const ofType = counts.get(row.type) ?? {};
    counts.set(row.type, ofType);
    const have = countOf(player, row);
    // Reaching param2 exactly is enough. Rows already reached were skipped above, so none is
    // awarded twice.
    if (have >= row.param2) award(player, row);
    else if (have > 0) ofType[row.id] = have;
  }
  for (const [type, ofType] of counts) {
    const valJson = Object.keys(ofType).length > 0 ? JSON.stringify(ofType) : "";
    // Unchanged progress is not sent again. When the last counted row of a type is awarded, the
    // text becomes empty: the stored record goes and the client gets the empty one.
    if (valJson === (TitleData.getOneTAP(titleData, type)?.[0].valJson ?? "")) continue;
    const record = OneTAPData.with({ type, valJson });
    titleData.tapArr = titleData.tapArr.filter((one) => one.type !== type);
    if (valJson) titleData.tapArr.push(record);
    player.send(record);
  }
}

function countOf(player: Player, { type, param1, param2 }: VQHeadTitleAchievenmentTbl): number {
  const { data } = player;
  // A counter that doesn't exist yet is 0. For conditions the offset is taken off, so type 103
  // asks for condition 3.
  if (type < FIRST_CONDITION) return data.achieveData.getType1One(type, param1)?.[0].val ?? 0;
  return conditionProgress(data, type - FIRST_CONDITION, param1, param2, standingOf(player))[0];
}

function award(player: Player, { id, reward }: VQHeadTitleAchievenmentTbl): void {
  const { titleData } = player.data;
  const reached = OneTAData.with({ cfgId: id, okT: player.server.now });
  titleData.taArr.push(reached);
  player.send(reached);
  // A title is entered at once, without an item. Other rewards go into the bag, and settle unpacks
  // any frame among them later in the same pass.
  const title = titleOfItem(reward);
  if (title) giveTitle(player, reward, title);
  else giveLook(player, reward);
}

function giveLook(player: Player, item: number): void {
  player.send(grant(player, [[item, 1]], enumInvZ7Z8Str.floatingText));
}

/** What no achievement counts: the heads of his partners and pets, and the frames of good company. */
function earnedLooks(player: Player): number[] {
  const partners = Object.keys(player.data.flData.dic).map(
    (id) => VQFriendshipLedgerTbl.getCfg(Number(id))?.head,
  );
  const pets = allPets(player).map(({ cfgId }) => `${VQPetTbl.getCfg(cfgId)?.name}.png`);
  // Partners name their picture in the table, while a pet's is its name with .png. Both are
  // compared with head_id.
  const pictures = new Set([...partners, ...pets]);
  const heads = VQHeadTbl.getAllCfg().filter(({ head_id }) => pictures.has(head_id));
  const isWellKnown = circleOf(player).ties.size >= FRIENDS_FRAME.friends;
  // No guild counts as level 0. The list also holds looks he already has, which settle sorts out
  // before giving.
  const isInGrownGuild = (guildOf(player)?.data.level ?? 0) >= GUILD_FRAME.level;
  return [
    ...heads.map(({ unlock }) => unlock),
    ...(isWellKnown ? [FRIENDS_FRAME.item] : []),
    ...(isInGrownGuild ? [GUILD_FRAME.item] : []),
  ];
}
