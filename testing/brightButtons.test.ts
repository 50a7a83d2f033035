/** What shines can be done: a bright control whose tap is only refused has no reason to be bright. */
import { expect, test, vi } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { eCmdType } from "../client/message/commands";
import { FakeSLGGridTypeEm, slgMonsterType, unionSLGType } from "../client/message/enums";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../client/src/manager/FGUI";
import { abortFight, checkCanFight } from "../client/src/module/combat/fightFlow";
import { FakePlaySLGMgr } from "../client/src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { JumpView } from "../client/src/module/jump/JumpView";
import { VQGuildMgr } from "../client/src/module/VQGuild/VQGuildMgr";
import { membersWindows } from "../client/src/module/VQGuild/view/closeWithoutGuild";
import { VQGuildSLGDataMgr } from "../client/src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { PopupCtrl } from "../client/src/module/popup/PopupCtrl";
import {
  type DisplayNode,
  findNodes,
  NodeEvent,
  pathOf,
  placeOf,
  runCallback,
  stage,
  textsOnScreen,
  UIButton,
} from "../engine";
import {
  VQGuildRuinHuntEventTbl,
  VQGuildWorldExploreTbl,
  VQGuildWorldMonsterTbl,
} from "../client/src/tbl";
import { SECONDS_PER_DAY } from "../client/src/utils/calendar";
import { addEvent } from "../server/features/guildWorld";
import { Spots } from "../server/features/guildWorld/cells";
import { explorerOf } from "../server/features/guildWorld/state";
import { guildOf } from "../server/guilds";
import type { Player } from "../server/Player";
import { LONG_FRAME_MS, play, until } from "./bench";
import { ask } from "./commands";
import { spendDay } from "./dailyCounts";
import { dryRun } from "./dryRun";
import { notices } from "./heard";
import { startOnMainScreen } from "./mainScreen";
import type { RunningGame } from "./startGame";
import { PLAYERS, VETERAN } from "./tapper";
import { enterGuildMap } from "./walking";
import { close, isBack, open, openable, HEARING_MS, type Window, withoutTimes } from "./windows";

/** Long enough for an answer; the second half of a double tap is heard as such. */
const ANSWER_MS = 350;
/** A window that goes on for ever shows new things at each tap. */
const MOST_TAPS = 60;
/** From the bench's Wednesday noon: by then the town has all that its weeks bring. */
const TWO_WEEKS = 14;

const WAY_OUT = /(^|_|\/)(close|back|mask|bg|help|rule|question|top|head)$/i;
/** What only lacks goods shows so by its price, and an empty input by its hint. */
const BRIGHT_BY_RIGHT = /(?<!次数|道具|消耗)不足|还没写字|请输入|不能空着|先给团起个名字/;
/** They offer more for money in place of what he has tapped for. */
const OFFERS: ViewName[] = ["VQMonthCardPopView", "VQRechargeView"];
/** The window is a sample, or opened ahead of its function: what it is about is not there. */
const FOREIGN = /请求有误|数据有变|功能尚未开启|这周不考试/;

/** What a challenge takes, the bounties' papers among it. */
const TICKETS = [205, 206, 208, 209];

/** A tester's, and a tab's page that needs its window. */
const NOBODYS: ViewName[] = ["VQGMGView", "VQHQHunLingView"];

/** What is still to be mended has a line here. */
const KNOWN: [ViewName, button: RegExp][] = [
  // Its answer is what one wants to know.
  ["VQGemstoneSyntView", /smelt/],
  ["VQHangUpCaveView", /btn_panel/],
  // No player comes there as he stands.
  ["VQPetTalentRevertView", /btn_sure/],
  ["VQRoleTransferView", /btn_sure/],
  ["VQGuildSignInView", /btn_(free|sign)/],
  ["VQTeamTicketBuyView", /btn_buy/],
  ["VQAuctionCompanyFuView", /btn_draw/],
];

const keyOf = (node: DisplayNode): string =>
  `${pathOf(node)} ${textsOnScreen(node)[0] ?? ""}`.replaceAll(/\d+/g, "#");

/** Only these have a grey face. Rows and pictures lead to what they show, if to anything. */
const isButton = (node: DisplayNode): node is UIButton =>
  node instanceof UIButton && node.getController("button")?.hasPage("disabled") === true;

/** The button that is tapped there: a row's, or a claim's, may be the part that fills it. */
function buttonOf(node: DisplayNode): UIButton | undefined {
  const fills = ({ width, height }: DisplayNode) => width * height > 0.6 * node.width * node.height;
  if (isButton(node)) return node;
  return node.children.filter(isButton).find((part) => part.container.visible && fills(part));
}

function isBright(node: DisplayNode): boolean {
  const button = buttonOf(node);
  const isStamp = button?.getController("form")?.selectedPage === "done";
  return button !== undefined && !isStamp && !button.grayed && button.enabled;
}

const isControl = (node: DisplayNode): boolean =>
  node.width > 0 &&
  node.listensFor(NodeEvent.CLICK) &&
  !WAY_OUT.test(pathOf(node)) &&
  buttonOf(node) !== undefined;

/** What a tap leads to is noted and does not happen. */
function holdBack() {
  const found = { led: false, offer: "" };
  const lead = (): void => void (found.led = true);
  const windows = FGUIManager.ins;
  const openPanel = windows.createOrOpenPanel2.bind(windows);
  const raise = E.ins.event.bind(E.ins);
  const held = { isOn: false, found };
  vi.spyOn(windows, "createOrOpenPanel2").mockImplementation(((view: never, options: never) => {
    if (!held.isOn) return openPanel(view, options);
    const { args } = (options ?? {}) as { args?: { btnConfirmHandle?: never } };
    const { uiName } = view as Window;
    const isQuestion = uiName === UINameConst.TipsSelectView.uiName;
    if (isQuestion && args?.btnConfirmHandle) runCallback(args.btnConfirmHandle);
    else if (OFFERS.some((name) => UINameConst[name].uiName === uiName)) found.offer = uiName;
    else lead();
  }) as never);
  vi.spyOn(E.ins, "event").mockImplementation(((name: EventName, ...rest: never[]) => {
    const { VQ_CHANGE_MAIN_VIEW_INDEX, VQ_GO_PLAY_PLAY_GUILD } = EventName;
    if (held.isOn && [VQ_CHANGE_MAIN_VIEW_INDEX, VQ_GO_PLAY_PLAY_GUILD].includes(name)) lead();
    else return (raise as (...all: unknown[]) => unknown)(name, ...rest);
  }) as never);
  const jump = JumpView.jump.bind(JumpView);
  vi.spyOn(JumpView, "jump").mockImplementation((id) => {
    if (!held.isOn) jump(id);
    else if (JumpView.mayJump(id)) lead();
  });
  vi.spyOn(JumpView, "enterScene").mockImplementation(() => {
    if (JumpView.mayEnterScene()) lead();
  });
  return held;
}

/** What comes back by the hour is spent as well: a new day does not set it back. */
function spendHours(player: Player): void {
  const { server, data } = player;
  const { now } = server;
  if (guildOf(player)) explorerOf(player).attacks = [0, now];
  Object.assign(data.tiantiData, { free_count: 0, last_recover_time: now });
  Object.assign(data.jjcData, { left_count: 0, recover_stamp: now });
  data.arenaData.challengeTimes = 0;
  data.currency.POWER = 0;
  for (const item of data.bagData.itemArr) if (TICKETS.includes(item.id)) item.num = 0;
}

/** Opens a view, again if need be, and gives it as it stands. */
type Look = () => Promise<FUIBase | undefined>;

/** Finds the bright controls of a view whose tap brings nothing but a reason. */
function finder(game: RunningGame) {
  const server = dryRun(game);
  const client = holdBack();
  const told = notices();
  PopupCtrl.ins.setCanPop(false, "test");
  return async (look: Look): Promise<string[]> => {
    const refused: string[] = [];
    const seen = new Set<string>();
    for (let taps = 0; taps < MOST_TAPS; taps++) {
      const view = await look();
      const ui = view?.ui;
      const fresh = (node: DisplayNode) =>
        isControl(node) && !seen.has(keyOf(node)) && placeOf(node) !== undefined;
      const control = ui && findNodes(fresh, ui).at(0);
      if (!control) break;
      const key = keyOf(control);
      seen.add(key);
      if (!isBright(control)) continue;
      const before = textsOnScreen(ui).map(withoutTimes).join();
      const { x, y } = placeOf(control)!;
      [told.length, client.found.led, server.hasGranted] = [0, false, false];
      client.found.offer = "";
      server.isOn = client.isOn = true;
      stage.input.tap(x, y);
      await play(ANSWER_MS, LONG_FRAME_MS);
      server.isOn = client.isOn = false;
      const fights = !checkCanFight();
      if (fights) abortFight();
      const after = textsOnScreen(ui).map(withoutTimes).join();
      const changes = !view.isOpening || after !== before;
      const isDone = client.found.led || server.hasGranted || fights || changes;
      const isReason = (text: string) => !BRIGHT_BY_RIGHT.test(text) && !FOREIGN.test(text);
      const reason = told.find(isReason) || client.found.offer;
      if (reason && !isDone) refused.push(`${key}: ${reason}`);
    }
    return refused;
  };
}

async function refusedIn(game: RunningGame): Promise<string[]> {
  const find = finder(game);
  const refused: string[] = [];
  const viewOf = ({ uiName }: Window) => FGUIManager.ins.getActivePanel<FUIBase>(uiName);
  // Whoever has no guild comes to none of its windows.
  const hidden = new Set<string>(NOBODYS);
  if (!VQGuildMgr.ins.inGuild) for (const { uiName } of membersWindows()) hidden.add(uiName);
  for (const window of await openable()) {
    if (hidden.has(window.uiName)) continue;
    const found = await find(async () => {
      if (!viewOf(window)) await open(window, HEARING_MS);
      return viewOf(window);
    });
    refused.push(...found);
    close(window);
    await play(LONG_FRAME_MS);
  }
  return refused;
}

async function logInAgain(game: RunningGame): Promise<void> {
  game.network.cut();
  await play(LONG_FRAME_MS);
  await until(() => isBack(game));
  await play(1000, LONG_FRAME_MS);
}

const isKnown = (refusal: string): boolean =>
  KNOWN.some(([name, button]) => refusal.includes(`${name}/`) && button.test(refusal));

test.each([
  { who: "belongs to no guild", options: { ...VETERAN, friends: 8 }, days: TWO_WEEKS },
  { who: "has used everything up", options: PLAYERS.member, days: TWO_WEEKS },
  { who: "has used everything up by Sunday", options: PLAYERS.member, days: TWO_WEEKS + 4 },
])(
  "whoever $who is refused behind no bright button",
  async ({ options, days }) => {
    const game = await startOnMainScreen({ ...options, settings: { idleResidents: true } });
    game.server.moveClock(days * SECONDS_PER_DAY);
    if (options === PLAYERS.member) {
      spendDay(game.player);
      spendHours(game.player);
    }
    await logInAgain(game);
    const refused = await refusedIn(game);
    expect(refused.filter((refusal) => !isKnown(refusal))).toEqual([]);
  },
  600_000,
);

const { monster, jijie, xiezhu, ewaijiangli, yiji } = unionSLGType;
const { stray, clerk, goldenPig } = slgMonsterType;

/** What stands on the guild's map: a row of each kind, and the places kept for it. */
const targets = () => [
  ...[stray, clerk, goldenPig].map((kind) => ({
    ...{ type: monster, spots: Spots.Strays },
    row: VQGuildWorldMonsterTbl.getAllCfg().find(({ type }) => type === kind),
  })),
  ...[jijie, xiezhu, ewaijiangli].map((kind) => ({
    ...{ type: kind, spots: kind === jijie ? Spots.RallyMonsters : Spots.Strays },
    row: VQGuildWorldExploreTbl.getAllCfg().find(({ type }) => type === kind),
  })),
  { type: yiji, spots: Spots.Ruins, row: VQGuildRuinHuntEventTbl.getAllCfg().at(0) },
];

/** The tip of a cell, once the camera has come to it. */
const tipAt = (point: number) => async (): Promise<FUIBase | undefined> => {
  const { ins } = FGUIManager;
  const map = UINameConst.VQGuildWorldView.uiName;
  if (ins.topPageName === map) {
    FakePlaySLGMgr.ins.onClickMap(point);
    await play(1000, LONG_FRAME_MS);
  }
  return ins.topPageName === map ? undefined : ins.getActivePanel<FUIBase>(ins.topPageName);
};

test("nor do the tips of the guild's map shine for whoever has no march left, or a team on its way", async () => {
  const game = await startOnMainScreen({ ...PLAYERS.member, settings: { idleResidents: true } });
  const { player } = game;
  const guild = guildOf(player)!;
  const points = new Set<number>();
  for (const { type, spots, row } of targets())
    for (const isSent of [true, false]) {
      const owner = type === yiji ? player : undefined;
      const { guid, point } = addEvent(guild, { type, spots, cfgid: row!.id, owner })!;
      if (isSent) expect((await ask(eCmdType.unionSLGDispatch, [], [guid])).refusal).toBe(0);
      points.add(point);
    }
  // A mate's ruin can be minded.
  const owner = guild.members.find(({ isResident }) => isResident);
  const [{ id: cfgid }] = VQGuildRuinHuntEventTbl.getAllCfg();
  const ready = addEvent(guild, { type: yiji, spots: Spots.Ruins, cfgid, owner })!;
  Object.assign(ready, { isShow: true, isOver: true });
  points.add(ready.point);
  spendDay(player);
  spendHours(player);
  await logInAgain(game);
  await enterGuildMap();
  const { ins: map } = VQGuildSLGDataMgr;
  const ground = Object.keys(FakePlaySLGMgr.ins.mapGridDatas).map(Number);
  const free = ground.find(
    (point) => map.getMapGridDataByPoint(point)?.type === FakeSLGGridTypeEm.None,
  );
  const find = finder(game);
  const refused: string[] = [];
  for (const point of [...points, map.selfCampData!.point, free!]) {
    refused.push(...(await find(tipAt(point))));
    const { topPageName } = FGUIManager.ins;
    if (topPageName !== UINameConst.VQGuildWorldView.uiName)
      FGUIManager.ins.closePanel(topPageName);
    await play(LONG_FRAME_MS);
  }
  expect(refused).toEqual([]);
}, 120_000);
