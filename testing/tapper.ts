/** A player who taps at random over the whole game, while requests are refused, and the line fails as answers leave. */

import { vi } from "vitest";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { eCmdType } from "../client/message/commands";
import { eTeambattleType, MainBottomBtnEm } from "../client/message/enums";
import type { UserDataGS2C } from "../client/message/game/UserDataGS2C";
import { DC } from "../client/src/manager/DataCenter";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { JumpView } from "../client/src/module/jump/JumpView";
import { VQActivityManager } from "../client/src/module/VQActivity/VQActivityManager";
import {
  type ItemPair,
  VQActivity1Tbl,
  VQArtifactTbl,
  VQGamePanelTbl,
  VQItemTbl,
} from "../client/src/tbl";
import { SECONDS_PER_HOUR } from "../client/src/utils/calendar";
import {
  canTap,
  Chance,
  chance,
  clock,
  type DisplayNode,
  findNodes,
  HAND_MS,
  NodeEvent,
  pathOf,
  placeOf,
  placeOfText,
  stage,
  tap,
  textsOnScreen,
} from "../engine";
import { joinRoom, requireRoom } from "../server/features/team/rooms";
import { grant } from "../server/players";
import { enterHaunt, type Haunt } from "./haunts";
import type { RunningGame, StartOptions } from "./startGame";

const { TanBao, Campsite, Guild, Play } = MainBottomBtnEm;

type Act = "cut" | "outage" | "jump" | "wait" | "drag" | "blank" | "late" | "tap";

/** What he does beside tapping, and how often. */
const ACTS: [Act, share: number][] = [
  ["cut", 0.015],
  ["outage", 0.005],
  ["jump", 0.02],
  ["wait", 0.002],
  ["drag", 0.03],
  ["blank", 0.03],
  ["late", 0.1],
];
/** By then all that he has tapped for has come, or is to be waited for. */
const LOOKING_MS = 400;
/** So often a thumb taps twice at once. */
const TWICE = 0.1;
/** So many of a hundred requests are refused. */
const REFUSALS = 8;
/** The answers to so many are lost with the line. */
const LOSSES = 1;
const OUTAGE_MS = 6000;
/** A slow phone's frames: he sees as much, and the run takes a third of the time. */
const LONG_FRAME_MS = 100;
/** He goes back to the main screen after so many. */
const MOVES_FROM_HOME = 50;
/** More than this many walks from home there are in no life. */
const WALKS = 5;
/** He tells so many of his last moves. */
const TOLD_MOVES = 15;
/** Warnings that a failing line and refusals bring (a bare number is the code of one), and a second fight beside one that runs. */
const EXPECTED =
  /^(the connection to |宝箱失败|server already started|on(Focus|Blur) \d+$|\d+$|.* cannot be loaded: Error: no answer$)/;
const WAY_OUT = /close|back|skip|cancel|mask|exit|return|leave|quit|worldBtn/i;
/** What half of all screens hold, and the ways out of them, can wait. */
const COMMON = /VQTips|Currency|VQItem$|(close|back|mask)$/i;
/** Most requests lie behind these. */
const DEED = /btn[^/]*$/i;
/** He looks at so many things, of which some lie under others, and chooses among so many. */
const LOOKS = 40;
const CHOICES = 4;
/** A team's dungeon is left at its end only, after several fights. */
const MOST_TRIES = 3000;
/** What is on its way when the stock is compared has come by then. */
const STOCK_LOOKS = 12;

/** By then a full team stands in its hall, and the others are ready. */
const HALL_SECONDS = 12;

export interface TapFault {
  seed: number;
  move: number;
  what: string;
  /** The last one is that after which the fault was seen. */
  moves: string[];
}

/** Everything is open to a veteran, and he can pay for it. */
export const VETERAN = {
  player: "seasoned",
  shipGrade: 80,
  cLv: 20,
  chapter: 50,
  prepare: (player) => void grant(player, goodsOfAllKinds()),
} satisfies StartOptions;

export const PLAYERS = {
  created: { player: "created" },
  seasoned: { player: "seasoned" },
  member: { ...VETERAN, inGuild: true, friends: 8 },
  leader: { ...VETERAN, guildLevel: 20 },
  inTeam: {
    ...VETERAN,
    inGuild: true,
    prepare(player, server) {
      VETERAN.prepare(player);
      server.act(player, eCmdType.teamCreate, [eTeambattleType.lingjing, 1, 1]);
      const room = requireRoom(player);
      for (const mate of server.residents.slice(0, 2)) joinRoom(mate, room);
      server.moveClock(HALL_SECONDS);
      // Half of them come back to a hall, half to a run.
      if (server.chance.int(0, 1)) server.act(player, eCmdType.teamReady, [1], [room.GUID]);
    },
  },
} satisfies Record<string, StartOptions>;

/** Without artifacts, whose hundreds of finds would all want to be looked at. */
function goodsOfAllKinds(): ItemPair[] {
  const rows = VQItemTbl.getAllCfg().filter(({ id }) => !VQArtifactTbl.getCfg(id));
  return rows.map(({ id }) => [id, 300]);
}

/** One life of the tapper, from the main screen and back to it. The same seed does the same again. */
export async function tapAtRandom(
  game: RunningGame,
  options: { seed: number; taps: number; told?: number; haunt?: Haunt },
): Promise<TapFault[]> {
  const { seed, taps, told = TOLD_MOVES, haunt } = options;
  const { network, player, errors, server } = game;
  const own = new Chance().seed(seed);
  chance.seed(seed);
  network.refuses = () => own.int(0, 99) < REFUSALS;
  network.losesAnswer = () => own.int(0, 99) < LOSSES;

  const found: TapFault[] = [];
  const moves: string[] = [];
  const tapped = new Map<string, number>();
  let wasAway = false;

  const fault = (what: string): void => {
    found.push({ seed, move: moves.length, what, moves: moves.slice(-told) });
  };
  const note = (what: string): void => {
    const top = FGUIManager.ins.topPageName;
    moves.push(`${moves.length + 1} [${top}] ${what}`);
  };
  // What the server has no answer to, or a table no row for, is only a warning.
  const warn = vi.spyOn(console, "warn").mockImplementation((...parts) => {
    const text = parts.join(" ");
    if (!EXPECTED.test(text)) errors.push(text);
  });
  const lookAtConsole = (): void => errors.splice(0).forEach(fault);
  let known = "";
  const compareStock = async (): Promise<void> => {
    let differs = "";
    for (let look = 0; look < STOCK_LOOKS; look++) {
      differs = differenceOf(stockList(DC.selfVo), stockList(player.data));
      if (!differs) return;
      await pass(300);
      if (GameSocketManager.ins.isReconnecting) return;
    }
    if (differs !== known) fault(`the client's stock is not the server's: ${differs}`);
    known = differs;
  };

  const act: Record<Act, () => unknown> = {
    cut() {
      note("cut");
      network.cut();
    },
    async outage() {
      note("outage");
      network.isUp = false;
      network.cut();
      await pass(OUTAGE_MS);
      network.isUp = true;
    },
    jump: () => jumpTo(own.int(0, entrances.length - 1)),
    wait() {
      const hours = own.pick([1, 6, 24]);
      note(`${hours} hours`);
      server.moveClock(hours * SECONDS_PER_HOUR);
    },
    drag() {
      note("drag");
      const [x, y] = somewhere();
      stage.input.press(x, y);
      const [toX, toY] = somewhere();
      for (const part of [0.3, 0.7, 1])
        stage.input.move(x + (toX - x) * part, y + (toY - y) * part);
      stage.input.release(toX, toY);
    },
    blank() {
      note("blank");
      stage.input.tap(...somewhere());
    },
    /** A hand that is already moving taps what he saw a moment ago. */
    async late() {
      await pass(LOOKING_MS);
      const target = chooseTarget(own, tapped);
      const place = target && placeOf(target);
      if (!place) return act.blank();
      const { x, y } = place;
      const seen = windowAt(x, y);
      await pass(HAND_MS);
      const met = stage.tappedAt(x, y);
      note(`${nameOf(target)}, as he saw it`);
      stage.input.lastTapTime = -Infinity;
      const now = windowAt(x, y);
      stage.input.tap(x, y);
      if (now && now !== seen && stage.input.lastTapTime > 0)
        fault(`his tap has met ${pathOf(met)}`);
    },
    tap() {
      const target = chooseTarget(own, tapped);
      if (!target) return act.blank();
      note(nameOf(target));
      tap(target);
      if (own.random() < TWICE && canTap(target)) tap(target);
    },
  };
  const somewhere = (): [x: number, y: number] => [
    own.int(0, stage.width),
    own.int(0, stage.height),
  ];

  const entrances = VQGamePanelTbl.getAllCfg();
  const jumpTo = (at: number) => {
    const { id, data } = entrances[at % entrances.length];
    note(`to ${data[0]}, target ${id}`);
    JumpView.jump(id);
  };
  /** Of four walks two begin at the next target of jumps, one at the next activity, one at a page of the bar. */
  const enterNext = (walk: number) => {
    if (haunt) {
      note(`to door ${walk % haunt.doors.length} of his haunt`);
      return enterHaunt(haunt, walk);
    }
    if (walk % 2) return jumpTo(walk >> 1);
    if (walk % 4) {
      const page = own.pick([TanBao, Campsite, Guild, Play]);
      note(`to ${MainBottomBtnEm[page]}`);
      return void E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, page);
    }
    const pages = VQActivity1Tbl.getAllCfg().filter(({ id }) =>
      VQActivityManager.ins.getNodeByCfgId(id),
    );
    if (pages.length === 0) return;
    const { clientkey } = pages[(walk >> 2) % pages.length];
    note(`to ${clientkey}`);
    JumpView.openNamed(clientkey);
  };

  // The first walk begins where his life does, or at his haunt.
  for (let left = haunt ? 0 : MOVES_FROM_HOME, walks = 0; moves.length < taps; left--) {
    if (left === 0) {
      if (!(await findBack(own, note))) break;
      await enterNext(seed * WALKS + walks++);
      await pass(400);
      left = MOVES_FROM_HOME;
    }
    let roll = own.random();
    const [kind] = ACTS.find(([, share]) => (roll -= share) < 0) ?? ["tap"];
    await act[kind]();
    await pass(own.pick([17, 17, 100, 400]));
    lookAtConsole();
    const isAway = GameSocketManager.ins.isReconnecting || !player.connection;
    if (wasAway && !isAway) await compareStock();
    wasAway = isAway;
  }

  network.refuses = network.losesAnswer = () => false;
  await pass(3000);
  const isHome = await findBack(own, note);
  lookAtConsole();
  if (!isHome) fault(`no way back from: ${textsOnScreen().join(" | ")}`);
  else await compareStock();
  lookAtConsole();
  warn.mockRestore();
  return found;
}

/** The button is named otherwise while he explores, and when he is tired. Other screens have one too. */
const isAtHome = () =>
  FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName &&
  Boolean(placeOfText(/^(探宝|停下|没体力|背包满|首领)$/));

/** Taps his way back to the main screen, as somebody does who only wants to get out. */
async function findBack(own: Chance, note: (what: string) => void): Promise<boolean> {
  for (let tries = 1; tries <= MOST_TRIES; tries++) {
    if (isAtHome()) return true;
    // Beside a tall box only its edges are free, and some windows want an answer first.
    const kind = tries % 6;
    const nodes = tappable().filter(({ name }) => kind === 1 || WAY_OUT.test(name));
    const target = kind === 0 ? undefined : own.shuffle(nodes).find(canTap);
    note(`${target ? nameOf(target) : "beside it"}, to get back`);
    if (target) tap(target);
    else stage.input.tap(own.int(0, stage.width), own.int(0, stage.height));
    await pass(300);
  }
  return false;
}

/** The window in which something would hear a tap there. */
function windowAt(x: number, y: number): DisplayNode | null {
  let isHeard = false;
  let at: DisplayNode | null = stage.tappedAt(x, y);
  for (; at && !at.holdsTaps; at = at.parent) isHeard ||= at.hears;
  return isHeard ? at : null;
}

const tappable = () =>
  findNodes((node) => node !== stage && node.listensFor(NodeEvent.CLICK) && node.width > 0);

/** Of some that he can reach, what he has tapped least. */
function chooseTarget(own: Chance, tapped: Map<string, number>): DisplayNode | undefined {
  const nodes = tappable();
  let [target, fewest] = [undefined as DisplayNode | undefined, Infinity];
  for (let look = 0, seen = 0; look < LOOKS && seen < CHOICES && nodes.length > 0; look++) {
    // What is drawn late lies on top.
    const at = Math.floor(nodes.length * Math.sqrt(own.random()));
    const [node] = nodes.splice(at, 1);
    const path = pathOf(node);
    const times = (tapped.get(path) ?? 0) + (COMMON.test(path) ? 2 : DEED.test(path) ? -1 : 0);
    if (times >= fewest || !canTap(node)) continue;
    seen++;
    [target, fewest] = [node, times];
  }
  if (target) tapped.set(pathOf(target), (tapped.get(pathOf(target)) ?? 0) + 1);
  return target;
}

function nameOf(node: DisplayNode): string {
  const [text] = textsOnScreen(node);
  return text ? `${pathOf(node)} "${text}"` : pathOf(node);
}

async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= LONG_FRAME_MS) {
    await vi.dynamicImportSettled();
    clock.step(Math.min(left, LONG_FRAME_MS));
  }
  await vi.dynamicImportSettled();
}

/** All that the player owns, by name. What a guild owns is only shown among the currencies. */
export function stockList({ currency, bagData }: UserDataGS2C): Map<string, number> {
  const list = new Map<string, number>();
  const add = (kind: string, key: unknown, num: number) => {
    const name = `${kind} ${key}`;
    list.set(name, (list.get(name) ?? 0) + num);
  };
  for (const [key, num] of Object.entries(currency))
    if (num && key !== "GDFUND") add("currency", key, Number(num));
  for (const kind of ["itemArr", "badgeArr", "adventureArr"] as const)
    for (const { id, num } of bagData[kind]) add(kind, id, num);
  for (const kind of ["equipArr", "depEquArr"] as const)
    for (const { cfgId } of bagData[kind]) add(kind, cfgId, 1);
  for (const { id } of bagData.collectionArr) add("collectionArr", id, 1);
  for (const { cfgId } of bagData.lingbaoArr) add("lingbaoArr", cfgId, 1);
  for (const { id } of bagData.deputyBagData.deputyArr) add("pet", id, 1);
  return list;
}

function differenceOf(client: Map<string, number>, server: Map<string, number>): string {
  return [...new Set([...client.keys(), ...server.keys()])]
    .filter((key) => client.get(key) !== server.get(key))
    .map((key) => `${key}: ${client.get(key) ?? 0} for ${server.get(key) ?? 0}`)
    .join(", ");
}
