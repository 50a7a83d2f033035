/** A player who taps at random over the whole game, while the line fails and requests are refused. */

import { vi } from "vitest";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import type { UserDataGS2C } from "../client/message/game/UserDataGS2C";
import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager } from "../client/src/manager/FGUI";
import { JumpView } from "../client/src/module/jump/JumpView";
import { type ItemPair, VQArtifactTbl, VQGamePanelTbl, VQItemTbl } from "../client/src/tbl";
import { SECONDS_PER_HOUR } from "../client/src/utils/calendar";
import {
  canTap,
  Chance,
  chance,
  clock,
  type DisplayNode,
  findNodes,
  NodeEvent,
  pathOf,
  placeOfText,
  stage,
  tap,
  textsOnScreen,
} from "../engine";
import { grant } from "../server/player";
import type { RunningGame, StartOptions } from "./startGame";

type Act = "cut" | "outage" | "jump" | "wait" | "drag" | "blank" | "tap";

/** What he does beside tapping, and how often. */
const ACTS: [Act, share: number][] = [
  ["cut", 0.015],
  ["outage", 0.005],
  ["jump", 0.05],
  ["wait", 0.002],
  ["drag", 0.04],
  ["blank", 0.05],
];
/** So often a thumb taps twice at once. */
const TWICE = 0.1;
/** So many of a hundred requests are refused. */
const REFUSALS = 8;
const OUTAGE_MS = 6000;
/** A slow phone's frames: he sees as much, and the run takes a third of the time. */
const LONG_FRAME_MS = 50;
/** He goes back to the main screen after so many. */
const MOVES_FROM_HOME = 100;
/** He tells so many of his last moves. */
const TOLD_MOVES = 15;
/** Warnings that a failing line and refusals bring. */
const EXPECTED = /^(the connection to |宝箱失败)/;
const WAY_OUT = /close|back|skip|cancel|mask|exit|return|leave|quit|worldBtn/i;
const MOST_TRIES = 150;
/** What is on its way when the stock is compared has come by then. */
const STOCK_LOOKS = 12;

export interface TapFault {
  seed: number;
  move: number;
  what: string;
  /** The last one is that after which the fault was seen. */
  moves: string[];
}

/** A veteran finds nearly every function open, and can pay for it. */
export const PLAYERS = {
  created: { player: "created" },
  seasoned: { player: "seasoned" },
  veteran: {
    player: "seasoned",
    shipGrade: 80,
    cLv: 20,
    inGuild: true,
    prepare: (player) => grant(player, goodsOfAllKinds()),
  },
} satisfies Record<string, StartOptions>;

/** Without artifacts, whose hundreds of finds would all want to be looked at. */
function goodsOfAllKinds(): ItemPair[] {
  const rows = VQItemTbl.getAllCfg().filter(({ id }) => !VQArtifactTbl.getCfg(id));
  return rows.map(({ id }) => [id, 30]);
}

/** One life of the tapper, from the main screen and back to it. The same seed does the same again. */
export async function tapAtRandom(
  game: RunningGame,
  options: { seed: number; taps: number },
): Promise<TapFault[]> {
  const { seed, taps } = options;
  const { network, player, errors, server } = game;
  const own = new Chance().seed(seed);
  chance.seed(seed);
  network.refuses = () => own.int(0, 99) < REFUSALS;

  const found: TapFault[] = [];
  const moves: string[] = [];
  const tapped = new Map<string, number>();
  let move = 0;
  let wasAway = false;

  const fault = (what: string): void => {
    found.push({ seed, move, what, moves: moves.slice(-TOLD_MOVES) });
  };
  const note = (what: string): void => {
    const top = FGUIManager.ins.topPageName;
    moves.push(`${move} [${top}] ${what}`);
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
    cut: () => network.cut(),
    async outage() {
      network.isUp = false;
      network.cut();
      await pass(OUTAGE_MS);
      network.isUp = true;
    },
    jump() {
      const { id, data } = own.pick(VQGamePanelTbl.getAllCfg());
      note(`to ${data[0]}, target ${id}`);
      JumpView.jump(id);
    },
    wait() {
      const hours = own.pick([1, 6, 24]);
      note(`${hours} hours`);
      server.moveClock(hours * SECONDS_PER_HOUR);
    },
    drag() {
      const [x, y] = somewhere();
      stage.input.press(x, y);
      const [toX, toY] = somewhere();
      for (const part of [0.3, 0.7, 1])
        stage.input.move(x + (toX - x) * part, y + (toY - y) * part);
      stage.input.release(toX, toY);
    },
    blank: () => stage.input.tap(...somewhere()),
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

  for (move = 1; move <= taps; move++) {
    if (move % MOVES_FROM_HOME === 0 && !(await findBack(own, note))) break;
    let roll = own.random();
    const [kind] = ACTS.find(([, share]) => (roll -= share) < 0) ?? ["tap"];
    if (kind !== "tap") note(kind);
    await act[kind]();
    await pass(own.pick([17, 17, 100, 400]));
    lookAtConsole();
    const isAway = GameSocketManager.ins.isReconnecting || !player.connection;
    if (wasAway && !isAway) await compareStock();
    wasAway = isAway;
  }

  network.refuses = () => false;
  await pass(3000);
  const isHome = await findBack(own, note);
  lookAtConsole();
  if (!isHome) fault(`no way back from: ${textsOnScreen().join(" | ")}`);
  else await compareStock();
  lookAtConsole();
  warn.mockRestore();
  return found;
}

/** Taps his way back to the main screen, as somebody does who only wants to get out. */
async function findBack(own: Chance, note: (what: string) => void): Promise<boolean> {
  for (let tries = 1; tries <= MOST_TRIES; tries++) {
    if (placeOfText(/^(探宝|停下)$/)) return true;
    const targets = tappable().filter((node) => canTap(node));
    const ways = targets.filter(({ name }) => WAY_OUT.test(name));
    // Beside a tall box only its edges are free.
    if (tries % 4 === 0 || targets.length === 0) {
      note("beside it, to get back");
      stage.input.tap(own.int(0, stage.width), own.int(0, stage.height));
    } else {
      const target = own.pick(ways.length > 0 && tries % 4 > 1 ? ways : targets);
      note(`${nameOf(target)}, to get back`);
      tap(target);
    }
    await pass(400);
  }
  return false;
}

const tappable = () => findNodes((node) => node.hasListener(NodeEvent.CLICK) && node.width > 0);

/** Of a few that he can reach, what he has tapped least. */
function chooseTarget(own: Chance, tapped: Map<string, number>): DisplayNode | undefined {
  const nodes = tappable();
  const some: DisplayNode[] = [];
  for (let look = 0; look < 12 && some.length < 3 && nodes.length > 0; look++) {
    const [node] = nodes.splice(own.int(0, nodes.length - 1), 1);
    if (canTap(node)) some.push(node);
  }
  const times = (node: DisplayNode) => tapped.get(pathOf(node)) ?? 0;
  const [target] = some.sort((a, b) => times(a) - times(b));
  if (target) tapped.set(pathOf(target), times(target) + 1);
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
function stockList({ currency, bagData }: UserDataGS2C): Map<string, number> {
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
