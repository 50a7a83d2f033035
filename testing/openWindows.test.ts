/*
 * Opens the game's windows in groups on a running game, lets something happen, and looks at what
 * it did to them. The first tests hold the words of windows that stayed open against those of the
 * same windows opened afresh. The last one compares list positions and the survival of nodes
 * before and after each event. Findings gather as strings over all groups, so a failure names the
 * windows concerned, and an empty list passes.
 */
import { expect, test } from "vitest";
import { enumItemType, ServerCounter } from "../client/message/enums";
import { FGUIManager } from "../client/src/manager/FGUI";
import { VQBigWorldMapMgr } from "../client/src/module/VQBigWorld/VQBigWorldMapMgr";
import { VQHuoShopData } from "../client/src/module/VQHuoShop/VQHuoShopData";
import { VQItemTbl } from "../client/src/tbl";
import { SECONDS_PER_DAY } from "../client/src/utils/calendar";
import { type DisplayNode, findNodes, NodeEvent, type ScrollPane, Skeleton } from "../engine";
import { setUpPlayer } from "../server/features/development";
import type { Player } from "../server/Player";
import { count, grant } from "../server/players";
import { decode, encode } from "../server/store/codec";
import { LONG_FRAME_MS, play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import type { RunningGame } from "./startGame";
import { PLAYERS } from "./tapper";
import {
  close,
  isBack,
  open,
  openable,
  OPENING_MS,
  STANDING_MS,
  TOGETHER,
  type Window,
  wordsOf,
} from "./windows";

/** It pays for more than any player could before. */
const MUCH = 5000;
/**
 * A numeric enum's object also holds its names as values, through the reverse mapping; the filter
 * keeps only the numbers.
 */
const DEEDS = Object.values(ServerCounter).filter((deed) => typeof deed === "number");
const ELSEWHERE = { account: "别处" };
/** What ties a player to others, or is his alone. */
const OWN_STATES = /^(account|membership|chance|friends|team|lastSeen|mails)|guild|Guild/;
/**
 * Everybody hears of changes in his goods, whatever else he follows. And where he stands on his way decides
 * what a window shows first: one that is open stays at what the player has chosen.
 */
const OWN_FIELDS = [
  ...["username", "nickname", "create_time", "currency", "bagData", "mailData"],
  ...["vq_exploreChapterData", "playerData", "cLv"],
];
/** They show others as they stood when he asked. */
const ASKED = /^VQ(RankMainView|CSTeamC(Main|SignUp)\w+)$/;

/** What windows that have stood open say otherwise than fresh ones do. */
async function untruths(windows: Window[]): Promise<string[]> {
  // Words are read from the whole group before the first window closes, since they are what the
  // fresh ones are compared with.
  const old = windows.map((window) => [window, wordsOf(window)] as const);
  windows.forEach(close);
  const found: string[] = [];
  for (const [window, words] of old) {
    const fresh = async (ms: number) => {
      await open(window, ms);
      const said = wordsOf(window);
      close(window);
      return said;
    };
    const now = await fresh(OPENING_MS);
    // The slower second opening is spared where nothing was said or nothing differs.
    if (words.length === 0 || words.join() === now.join()) continue;
    // Some say something else each time, or after a while.
    const again = await fresh(STANDING_MS);
    // Old words count as stale only if neither fresh opening says them, and fresh words as missing
    // only if both do. With "3" before and "4" in both openings, "3" is stale and "4" missing; if
    // the second said "5", nothing would be missing. Repeated texts are not counted, only their
    // presence.
    const stale = words.filter((text) => !now.includes(text) && !again.includes(text));
    const missing = now.filter((text) => again.includes(text) && !words.includes(text));
    if (stale.length + missing.length > 0)
      found.push(`${window.uiName} says ${stale.join(" | ")} and not ${missing.join(" | ")}`);
  }
  return found;
}

type Change = (game: RunningGame, open: Window[]) => Promise<unknown>;

async function untruthsAfter(change: Change): Promise<string[]> {
  const game = await startOnMainScreen({ ...PLAYERS.member, settings: { idleResidents: true } });
  // A second player on the same server, under the account that liveElsewhere asks for when it
  // swaps states.
  setUpPlayer(game.server, {
    ...{ ...ELSEWHERE, sample: "seasoned", shipGrade: 55, cLv: 14, chapter: 30 },
  });
  const windows = await openable();
  const found: string[] = [];
  // Until a land is chosen, one window shows the first and the next the newest.
  const map = VQBigWorldMapMgr.ins;
  // Both fields get the same land before a window opens, so old and fresh windows speak of the
  // same one.
  VQHuoShopData.mainlandId = map.curSelectMapId = map.getCurMaxMapId() ?? 1;
  game.server.moveClock(7 * SECONDS_PER_DAY); // what grows by the hour is full
  await play(STANDING_MS, LONG_FRAME_MS);
  // One game serves all groups, so changes add up: a later group meets a clock and a player that
  // earlier ones have already moved on.
  for (let at = 0; at < windows.length; at += TOGETHER) {
    const some = windows.slice(at, at + TOGETHER);
    for (const window of some) await open(window, LONG_FRAME_MS);
    await play(OPENING_MS, LONG_FRAME_MS);
    await change(game, some);
    // Open windows get this time to catch up with the change before their words are taken.
    await play(STANDING_MS, LONG_FRAME_MS);
    found.push(...(await untruths(some)));
  }
  return found;
}

/** His state becomes that of somebody who has lived otherwise, and at the next time his own again. */
function liveElsewhere(player: Player): void {
  const other = setUpPlayer(player.server, ELSEWHERE);
  // Encoding and decoding gives a detached copy, so the two players never come to share nested
  // objects.
  const copy = (value: unknown) => decode(encode(value)) as object;
  for (const [name, { value: own }] of player.states.entries) {
    const others = other.states.entries.get(name)?.value;
    if (!others || OWN_STATES.test(name)) continue;
    // Both copies are taken before either state is written; otherwise the second assignment would
    // give back what the first had just put there.
    const copies = [copy(own), copy(others)];
    // Only "record" has fields that stay with their owner. They are deleted from both copies, so
    // the assignments leave them as they are on either side.
    for (const one of name === "record" ? copies : [])
      for (const field of OWN_FIELDS) Reflect.deleteProperty(one, field);
    // The fields are written into the existing state objects, which stay the same objects for
    // whoever holds them.
    Object.assign(own as object, copies[1]);
    Object.assign(others, copies[0]);
  }
}

const CHANGES: Record<string, Change> = {
  "over a lost line, a changed state and a new day": async (game: RunningGame) => {
    const { network, player, server } = game;
    // The line stays down while state and clock change, and comes up only after both, so the
    // client has to learn of them on its return.
    network.isUp = false;
    network.cut();
    await play(LONG_FRAME_MS);
    liveElsewhere(player);
    server.moveClock(SECONDS_PER_DAY);
    network.isUp = true;
    await until(() => isBack(game));
  },
  "over a line that was cut as they opened": async (game, windows) => {
    const { network, server } = game;
    windows.forEach(close);
    server.moveClock(SECONDS_PER_DAY); // what grows by the hour is full
    await play(STANDING_MS, LONG_FRAME_MS);
    network.isHeld = true;
    for (const window of windows) await open(window, LONG_FRAME_MS);
    // No frame is played between the release and the cut, so the line breaks right after the
    // windows were opened on it.
    network.isHeld = false;
    network.cut();
    await play(LONG_FRAME_MS);
    await until(() => isBack(game));
  },
  "over the reset hour": async ({ server }: RunningGame) => server.moveClock(SECONDS_PER_DAY),
  "over deeds that count": async ({ player, server }: RunningGame, windows) => {
    // These are closed before anything is counted, as they rightly keep the figures of the moment
    // they asked.
    windows.filter(({ uiName }) => ASKED.test(uiName)).forEach(close);
    for (const deed of DEEDS) count(player, deed);
    server.settle(player);
  },
};

test.each(Object.entries(CHANGES))(
  "%s open windows come to say what fresh ones say",
  { timeout: 1_200_000 },
  async (_, change) => expect(await untruthsAfter(change)).toEqual([]),
);

type Scrolled = DisplayNode & { scrollPane: ScrollPane };

/**
 * Lists whose content fits are left out, as they have nowhere to scroll.
 */
const isScrolled = (node: DisplayNode): node is Scrolled =>
  "scrollPane" in node && (node as Scrolled).scrollPane.overflows;

/**
 * A window that is not active gives an empty list, which isDisturbed takes as a reason to pass
 * over it.
 */
const nodesOf = ({ uiName }: Window): DisplayNode[] => {
  const ui = FGUIManager.ins.getActivePanel(uiName)?.ui;
  return ui ? findNodes(() => true, ui) : [];
};

/** One turns by itself; the others draw their ground anew, with all that stands on it. */
const RESTLESS = ["VQGuildWorldModuleView", "VQBigWorldMapMainView", "VQCSTeamCMatchPage"];

test("neither what is found meanwhile nor a cut line moves a list, and no figure or button begins anew", async () => {
  const game = await startOnMainScreen({ ...PLAYERS.member, settings: { idleResidents: true } });
  const { network, player } = game;
  const finds = VQItemTbl.getAllCfg().filter(({ type }) => type === enumItemType.tp_1);
  const events = {
    async finds() {
      const goods = finds.map(({ id }): [number, number] => [id, MUCH]);
      player.send(grant(player, goods, "vq_drop"));
      await play(2 * LONG_FRAME_MS, LONG_FRAME_MS);
    },
    async cut() {
      network.cut();
      await play(LONG_FRAME_MS);
      await until(() => isBack(game));
      await play(STANDING_MS, LONG_FRAME_MS);
    },
  };
  const windows = await openable();
  const disturbed: string[] = [];
  for (let at = 0; at < windows.length; at += TOGETHER) {
    const some = windows.slice(at, at + TOGETHER);
    for (const window of some) await open(window, LONG_FRAME_MS);
    await play(STANDING_MS, LONG_FRAME_MS);
    for (const [name, happen] of Object.entries(events)) {
      // One entry for each window, in the order of the group: places, kept and isDisturbed rely on
      // the same index.
      const lists = some.map((window) => nodesOf(window).filter(isScrolled));
      for (const { scrollPane } of lists.flat()) {
        // From the middle, a jump to either end shows as a change of position.
        scrollPane.percX = 0.5;
        scrollPane.percY = 0.5;
      }
      await play(LONG_FRAME_MS, LONG_FRAME_MS);
      // Positions are joined to one string for each window, as "0,120,0,45" for two lists, so that
      // two readings compare with a plain !==.
      const places = () =>
        lists.map((some) => some.map(({ scrollPane: { posX, posY } }) => [posX, posY]).join());
      const placed = places();
      // These very nodes are remembered, because a redrawn window may look the same while its old
      // figures and buttons have been destroyed.
      const kept = some.map((window) =>
        nodesOf(window).filter((one) => one instanceof Skeleton || one.listensFor(NodeEvent.CLICK)),
      );
      await happen();
      const now = places();
      // RESTLESS windows are excused from the cut alone; finds must leave them undisturbed too.
      const isDisturbed = (window: Window, index: number) =>
        !(name === "cut" && RESTLESS.includes(window.uiName)) &&
        nodesOf(window).length > 0 &&
        (now[index] !== placed[index] || kept[index].some(({ destroyed }) => destroyed));
      disturbed.push(...some.filter(isDisturbed).map(({ uiName }) => `${uiName}: ${name}`));
    }
    some.forEach(close);
  }
  expect(disturbed).toEqual([]);
}, 600_000);
