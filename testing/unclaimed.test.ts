/*
 * Checks that a reward earned but not collected survives a day, a week or leaving the guild, at
 * its window or by mail, and is neither lost nor doubled. Tapping through the windows of a running
 * game yields the requests that their buttons send. The server's state is then stored once, and
 * separate lives of the same player start from it and replay those requests. For each turn of
 * events one life claims in time and another does not, and their gains are compared for each kind
 * of goods.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../client/message/commands";
import { cmdC2G, recordToText } from "../client/message/envelope";
import { enumStatus, MailAction, ServerCounter } from "../client/message/enums";
import { MailMsg, type OneMailData } from "../client/message/game/MailMsg";
import { FGUIManager } from "../client/src/manager/FGUI";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../client/src/utils/calendar";
import { canTap, type DisplayNode, findNodes, NodeEvent, pathOf, tap } from "../engine";
import { createGameServer } from "../server";
import { leaveGuild } from "../server/guilds";
import type { Player } from "../server/Player";
import { count } from "../server/players";
import { MemoryStore } from "../server/store/Store";
import { LONG_FRAME_MS, play } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { stateAtLogin } from "./server";
import type { RunningGame } from "./startGame";
import { stockList, VETERAN } from "./tapper";
import { open, openable, OPENING_MS } from "./windows";

/** He has done everything as often as any goal asks. */
const OFTEN = 300;
/**
 * A numeric enum in TypeScript also lists its names among its values; the filter keeps the numbers
 * alone.
 */
const DEEDS = Object.values(ServerCounter).filter((deed) => typeof deed === "number");
/** So many buttons of a window are tapped, and one of each list. */
const TAPS = 40;
const WAY_OUT = /close|back$|mask|exit/i;
/** What these give is on offer to whoever comes in time, as they say; it is no reward for a deed. */
const OFFERS = new Set([
  "ExpeditionMainView",
  "VQActivityHuanLeTeHuiView",
  "VQActivityKaiFuQingDianViewOld",
  "VQArenaCrossChallengeView",
  "VQDailyCheckinView",
  "VQDogHouseView",
  "VQDogShareView",
  "VQEndlessGiftView",
  "VQFastIdleView",
  "VQGachaPetView",
  "VQGachaView",
  "VQGuildHelpView",
  "VQGuildSignInView",
  "VQHangUpBunView",
  "VQHangUpExpView",
  "VQHangUpSecretPlaceView",
  "VQLevelTrialGiftView",
  "VQTipsWonderSkillView",
  "VQYaoMingLuPlayMainView",
]);

/** They open boxes, and begin anew. */
const POINTS = /STORYEXP|WEEKEXP/;
/** A letter that waits for his return may tell of a day long past. */
const DATED = /昨天|上周/;

type Goods = Map<string, number>;

interface Request {
  window: string;
  fields: Pick<cmdC2G, "mType" | "value" | "strvalue">;
}

/** What the buttons of the windows ask for. It is refused, so that nothing is used up. */
async function requestsOf({ network, errors }: RunningGame): Promise<Request[]> {
  // Keyed by the fields alone, so a request that two windows send is kept once, under the window
  // that sent it first.
  const found = new Map<string, Request>();
  for (const window of await openable()) {
    const { uiName } = window;
    const tapped = new Set<string>();
    const isNew = (node: DisplayNode) =>
      node.listensFor(NodeEvent.CLICK) && !tapped.has(pathOf(node)) && !WAY_OUT.test(pathOf(node));
    for (let taps = 0; taps < TAPS; taps++) {
      // An earlier tap may have closed the window. What was tapped is remembered by path and not
      // by node, so it still holds for the window opened anew.
      if (!FGUIManager.ins.getActivePanel(uiName)) await open(window, OPENING_MS);
      const ui = FGUIManager.ins.getActivePanel(uiName)?.ui;
      const node = ui && findNodes(isNew, ui).find(canTap);
      if (!node) break;
      tapped.add(pathOf(node));
      // Heartbeats pass, and whatever else is sent while this tap plays out is noted and refused.
      // The refusal is lifted again before the next window has to be opened.
      network.refuses = ({ mType, value, strvalue }) => {
        if (mType === eCmdType.heartbeat) return false;
        const fields = { mType, value, strvalue };
        const key = JSON.stringify(fields);
        if (!found.has(key)) found.set(key, { window: uiName, fields });
        return true;
      };
      tap(node);
      await play(2 * LONG_FRAME_MS, LONG_FRAME_MS);
      network.refuses = undefined;
      // A tap can bring up another window; it is closed so that the next tap finds this one on
      // top.
      const top = FGUIManager.ins.topPageName;
      if (top && top !== uiName) FGUIManager.ins.closePanel(top);
    }
    FGUIManager.ins.closeAllPanel();
    await play(LONG_FRAME_MS, LONG_FRAME_MS);
  }
  errors.length = 0; // some pages miss the window that they stand in
  return [...found.values()];
}

function differences(before: Goods, after: Goods): Goods {
  const found: Goods = new Map();
  // The keys of both sides are needed: goods used up entirely are missing afterwards, and 5 before
  // with none after must give -5.
  for (const key of new Set([...before.keys(), ...after.keys()])) {
    const amount = (after.get(key) ?? 0) - (before.get(key) ?? 0);
    if (amount !== 0) found.set(key, amount);
  }
  return found;
}

/** What it brings him; nothing if he pays for it. */
function gainBy(player: Player, act: () => unknown): Goods {
  const before = stockList(player.data);
  act();
  const won = differences(before, stockList(player.data));
  // A single loss voids the whole gain: 10 of one thing for 1 of another counts as nothing. The
  // act itself is not undone.
  return [...won.values()].every((amount) => amount > 0) ? won : new Map();
}

const claim = (player: Player, { fields }: Request): Goods =>
  gainBy(player, () => player.server["take"](player, Object.assign(new cmdC2G(), fields)));

const mailsOf = ({ states }: Player) =>
  (states.entries.get("mails")!.value as { mails: OneMailData[] }).mails;

function fetchMails(player: Player): Goods {
  const full = mailsOf(player).filter(({ isGetBonus }) => isGetBonus === enumStatus.kelingqu);
  const mailIdArr = full.map(({ mailId }) => mailId);
  const request = MailMsg.with({ type: MailAction.Claim, mailIdArr });
  const [value, strvalue] = [[request.msgId], [recordToText(request)]];
  return claim(player, { window: "", fields: { mType: eCmdType.oldMsg, value, strvalue } });
}

const comeBackAfter = (days: number) => (player: Player) => {
  // The clock moves before the login, so that the login already sees the later day.
  player.server.moveClock(days * SECONDS_PER_DAY);
  stateAtLogin(player);
};

test("what has been earned and not fetched is there later, or in the mail, and only once", async () => {
  const game = await startOnMainScreen({
    ...{ ...VETERAN, inGuild: true, friends: 5 },
    settings: { idleResidents: true },
    prepare(player, server) {
      VETERAN.prepare(player);
      server.moveClock(8 * SECONDS_PER_HOUR);
      for (const deed of DEEDS) count(player, deed, OFTEN);
      server.settle(player);
    },
  });
  const requests = await requestsOf(game);
  const { server, player } = game;
  server.save();
  const stored = new Map(server.archive.store.read());
  // Fixed once, so that all lives begin at the same moment however long the replays take.
  const now = server.settings.nowMs();
  /** Each begins where he stands now. */
  function lifeOfHis(): Player {
    const store = new MemoryStore();
    store.write(stored);
    const settings = { ...server.settings, nowMs: () => now };
    const one = createGameServer(settings, store).playerOf(player.account, player.serverId);
    stateAtLogin(one);
    return one;
  }

  const first = lifeOfHis();
  // The requests run one after another in a single life, so one that only repeats an earlier claim
  // gains nothing and drops out.
  const gifts = requests.filter((one) => !OFFERS.has(one.window) && claim(first, one).size > 0);
  // With few or no gifts the comparison below would pass without having tested much.
  expect(gifts.length).toBeGreaterThan(20);
  const turns: [string, (player: Player) => void][] = [
    ["after a day", comeBackAfter(1)],
    ["after a week", comeBackAfter(7)],
    ["out of the guild", leaveGuild],
  ];
  const found: string[] = [];
  for (const [when, turn] of turns) {
    // Each turn gets a fresh pair, as claims and turns change the life they are made in.
    const [eager, lazy] = [lifeOfHis(), lifeOfHis()];
    const inTime = gifts.map((gift) => claim(eager, gift));
    const mailed = [eager, lazy].map((one) => {
      turn(one);
      return fetchMails(one);
    });
    for (const { startTime, title, content } of mailsOf(lazy))
      if (startTime === lazy.server.now && DATED.test(title + content))
        found.push(`${when} he reads: ${title}: ${content}`);
    // What the mail brings the one who waited beyond what it brings the one who claimed in time.
    const more = differences(mailed[0], mailed[1]);
    for (const [at, gift] of gifts.entries()) {
      const [again, late] = [eager, lazy].map((one) => claim(one, gift));
      for (const [key, amount] of inTime[at]) {
        // Say 10 were claimed in time. If the eager one gets 10 again and the late one also 10,
        // then 10 are gone and the mail must hold them; if the late one gets 20, nothing is gone.
        const gone = POINTS.test(key) ? 0 : amount + (again.get(key) ?? 0) - (late.get(key) ?? 0);
        const unpaid = gone - (more.get(key) ?? 0);
        // A surplus is carried on to the next gift: with 25 in the mail and 10 gone, 15 remain. A
        // shortfall is reported at once and leaves 0, so it is not counted twice.
        more.set(key, Math.max(-unpaid, 0));
        if (unpaid > 0) found.push(`${when} ${gift.window} lacks ${unpaid} of ${key}`);
      }
    }
    // Whatever surplus no gift has used up was given twice or never earned.
    for (const [key, amount] of more)
      if (amount > 0) found.push(`${when} there are ${amount} of ${key} more than he has earned`);
  }
  expect(found).toEqual([]);
}, 900_000);
