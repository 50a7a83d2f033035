/*
 * Plays a started client against a server on a simulated clock, and checks when a popup counts as
 * seen and in what order missed ones return. The first cases raise a window, let it go in
 * different ways and return to the main screen, where it either comes again or is settled. The
 * later ones put entries into the ledger, some of them across a page reload, and listen to events
 * to learn what is told. Whether he was there depends on touches, page visibility and the clock,
 * so the helpers move these in a fixed order.
 */
import { describe, expect, test } from "vitest";
import { clock, NodeEvent, stage, tap, tapText } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play, reloadPage, until } from "../../../../testing/bench";
import { untilRest } from "../../../../testing/exploring";
import { heard } from "../../../../testing/heard";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { FunctionOpenType, PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { furthestExploreEvent, VQPetTbl } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { owedPopups } from "./ledger";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { PopupCtrl } from "./PopupCtrl";

const { VQMagicWeaponNewGetView, VQMailView, VQTipsLvUpView } = UINameConst;
const rise = (from: number, to: number) => E.ins.event(EventName.VQ_ROLE_GRADE_CHANGED, [from, to]);
const level = () => FGUIManager.ins.getActivePanel(VQTipsLvUpView.uiName);

function touch(): void {
  // The press ends in a cancel and not in a release: it is meant to leave a sign of presence
  // without tapping what lies there.
  stage.input.press(5, 5);
  stage.input.cancel();
}

/** He has touched the page, and sits before it as the window goes by itself. */
async function watch(): Promise<void> {
  touch();
  VQAutoExploreMgr.ins.autoBtnState = true;
  await until(() => !PopupCtrl.ins.isBusy);
  // The entry is still stored at this point. It is among the unsure ones, which owedPopups leaves
  // out until whenSure reports whether he was there.
  expect(owedPopups(), "else it would come at once").toEqual([]);
}

async function hidePage(ms = 5000): Promise<void> {
  for (const isVisible of [false, true]) {
    stage.pageVisible = isVisible;
    stage.event(NodeEvent.VISIBILITY_CHANGE, isVisible);
    await play(isVisible ? 1000 : ms, 500);
  }
  // Only this touch shows that somebody is back; the page turning visible is a separate signal, a
  // second earlier.
  touch();
}

/** Untouched, it goes dark by itself. */
async function letPhoneGoDark(ms?: number): Promise<void> {
  // Plays just the rest of the minute since the last touch: touched at 20 000 with the clock at 50
  // 000, it plays 30 000 ms before the page hides.
  await play(stage.input.lastTouchTime + MINUTE - clock.elapsed, 500);
  await hidePage(ms);
}

/**
 * Stands below a function that uses it, which works because that function runs only after the
 * whole module has been evaluated.
 */
const MINUTE = 60_000;

/** He looks into a window, and comes back to the main screen. */
async function lookElsewhere(): Promise<void> {
  FGUIManager.ins.createOrOpenPanel2(VQMailView);
  (await opened(VQMailView)).close();
  // Back on the main screen the queue needs this time to bring what is still owed; without it a
  // returning window could be missed.
  await play(700);
}

describe("what the player is to be told once", () => {
  test.each<{ way: string; leave(): unknown; isTold: boolean }>([
    { way: "a fight sweeps it away", leave: () => level()?.close(), isTold: false },
    {
      way: "it goes by itself while the page is hidden",
      // The page must be visible again before the main screen is visited, or the window would have
      // no fair chance to return.
      async leave() {
        stage.pageVisible = false;
        await play(5000);
        level()?.close();
        stage.pageVisible = true;
      },
      isTold: false,
    },
    {
      way: "he puts it away after a glance",
      async leave() {
        // For this window 800 ms and a tap of his own are enough. The magic weapon below is put
        // away after 500 ms and has to return.
        await play(800);
        tapText("点击空白处关闭");
        await until(() => !level());
      },
      isTold: true,
    },
    {
      way: "he puts it away",
      async leave() {
        await play(2000);
        tapText("点击空白处关闭");
        await until(() => !level());
      },
      isTold: true,
    },
    {
      way: "he watches, and touches the page after minutes",
      // Together with the next case this brackets the limit: a touch after four minutes still
      // vouches for him, one after ten does not.
      leave: () => watch().then(() => play(4 * MINUTE, 500).then(touch)),
      isTold: true,
    },
    {
      way: "nobody touches the page for ten minutes",
      leave: () => watch().then(() => play(10 * MINUTE, 500).then(touch)),
      isTold: false,
    },
    {
      way: "the phone goes dark by itself, and he wakes it",
      // Hidden for the default 5000 ms only, so the quick return shows that he was sitting there.
      // The next case differs just in the length, a full minute.
      leave: () => watch().then(() => letPhoneGoDark()),
      isTold: true,
    },
    {
      way: "the phone goes dark by itself, and lies there for a minute",
      leave: () => watch().then(() => letPhoneGoDark(MINUTE)),
      isTold: false,
    },
    {
      way: "the device falls asleep, and the page hears of it when it wakes",
      // The clock jumps a minute with no visibility event, and the touch follows in the same step.
      // The gap in time is the only hint that nobody was looking.
      leave: () => watch().then(() => play(MINUTE / 2).then(() => (clock.skip(MINUTE), touch()))),
      isTold: false,
    },
    {
      way: "he puts the phone away after it",
      leave: () => watch().then(() => hidePage(MINUTE)),
      isTold: true,
    },
    {
      way: "he watches on, and puts the phone away at last",
      // 0.7 of a minute is 42 000 ms. The page hides before a minute of play has passed since the
      // window went, so this is meant as his own doing, and the long absence afterwards does not
      // count against him.
      leave: () => watch().then(() => play(MINUTE * 0.7, 500).then(() => hidePage(MINUTE))),
      isTold: true,
    },
  ])("comes again unless he has seen it: $way", async ({ leave, isTold }) => {
    await startOnMainScreen();
    rise(30, 31);
    await until(level);
    await leave();
    await lookElsewhere();
    // Told means no window and nothing owed, [true, 0]. Otherwise the window stands there again
    // and its entry is still owed, [false, 1].
    expect([level() === undefined, owedPopups().length]).toEqual([isTold, Number(!isTold)]);
  });

  test("a magic weapon is told again to whoever puts it away after a glance", async () => {
    await startOnMainScreen();
    const shown = () => FGUIManager.ins.getActivePanel(VQMagicWeaponNewGetView.uiName);
    const weapon = FGUITipsManager.ins.getData(EventName.VQ_ANTIQUE_GET_NEW);
    const popup = [PopupType.VQGetLingBao, Object.assign(weapon, { id: 3022 })] as const;
    // The spread makes a mutable copy, since the tuple is readonly through its const assertion.
    E.ins.event(EventName.START_POPUP, [...popup]);
    const { ui } = await until(shown);
    await play(500);
    tap(ui.m_hint);
    await until(() => !shown());
    await lookElsewhere();
    // This wait is the check itself: the window has to come a second time.
    await until(shown);
  });

  test("after a reload stories come one by one, finds in one list, and what is alike in one window", async () => {
    const { server, player } = await startOnMainScreen();
    // Holds the queue back, so that all that follows is noted as owed but not shown before the
    // reload.
    PopupCtrl.ins.setCanPop(false, "the fight at which he closes the game");
    const fine = VQPetTbl.getAllCfg().filter(({ quality }) => quality >= PetMgr.PET_QUALITY_S);
    player.send(
      grant(
        player,
        fine.slice(0, 2).map(({ id }) => [id, 1]),
      ),
    );
    // The higher number goes first, so that the expected order can only come from the order of
    // owing, not from sorting.
    for (const group of [8102, 8101]) DialogCtrl.ins.owe(group);
    for (const from of [30, 31]) rise(from, from + 1);
    for (const id of [FunctionOpenType.Mail, FunctionOpenType.Friend])
      VQFunctionOpenMgr.ins.showOpening(id);
    await play(300);

    reloadPage(server);
    await logIn();
    // Listening starts before the main screen is reached, or the first window could open unheard.
    const told = heard(EventName.OPEN_CLOSE_PANEL, EventName.DIALOG_VIEW_SHOW_COMPLETED);
    await mainScreen();
    const { VQGetRewardView, VQDialogView, VQFunctionOpenView } = UINameConst;
    const windows = [VQGetRewardView, VQDialogView, VQFunctionOpenView, VQTipsLvUpView].map(
      ({ uiName }) => uiName as string,
    );
    // Ends as soon as nothing is owed, and after 60 taps, 72 000 ms of play, at the latest.
    for (let taps = 0; taps < 60 && owedPopups().length > 0; taps++) {
      await play(1200);
      stage.input.tap(540, 900);
    }
    const order = told.flatMap(([event, first, name]) => {
      if (event === EventName.DIALOG_VIEW_SHOW_COMPLETED) return [first];
      // Closings are dropped, and so is the opening of the dialog window: a story is entered by
      // its number when it has been told to the end.
      return first === true && windows.includes(String(name)) && name !== VQDialogView.uiName
        ? [name]
        : [];
    });
    // Eight things owed make five entries: two pets share one list, two openings one window and
    // two level rises one window, while each story stands alone.
    expect(order).toEqual([
      VQGetRewardView.uiName,
      8102,
      8101,
      VQFunctionOpenView.uiName,
      VQTipsLvUpView.uiName,
    ]);
  });

  test("comes before the next lesson when he is back", async () => {
    const { server } = await startOnMainScreen({ player: "created", guided: true, chapter: 4 });
    DialogCtrl.ins.owe(203001);
    await play(300);
    reloadPage(server);
    await logIn();
    const { VQDialogView, VQGuideView } = UINameConst;
    const calling = [VQDialogView.uiName, VQGuideView.uiName] as string[];
    const first = await until(() => calling.find((name) => FGUIManager.ins.getActivePanel(name)));
    expect(first).toBe(VQDialogView.uiName);
  });

  test("comes three stories at a time, and between them he gets on", async () => {
    const { player } = await startOnMainScreen({ chapter: 8, pointsCleared: 2 });
    await untilRest();
    touch();
    const told = heard(EventName.DIALOG_VIEW_SHOW_COMPLETED);
    const missed = [8101, 8102, 8103, 8201, 8202];
    for (const story of missed) DialogCtrl.ins.promise(story);
    VQAutoExploreMgr.ins.switchButton(true);
    const points: number[] = [];
    while (told.length < missed.length) {
      await play(500);
      stage.input.tap(540, 700);
      // Overwritten on each pass, so points[n] ends as the last progress seen while n stories had
      // been told.
      points[told.length] = furthestExploreEvent(player.data);
    }
    expect(told.map(([, story]) => story)).toEqual(missed);
    // The indices count finished stories: 0, 2, 3 and 4. Progress stands still through the first
    // three, moves on in the pause before the fourth, and stands still again for the fifth. That
    // is portionOf cutting five stories into three and two.
    const [first, , third, pause, fifth] = points;
    expect([third === first, pause > third, fifth === pause]).toEqual([true, true, true]);
  });

  test("comes before a boss's last words", async () => {
    await startOnMainScreen({ chapter: 8, pointsCleared: 2 });
    await untilRest();
    touch();
    const told = heard(EventName.DIALOG_VIEW_SHOW_COMPLETED);
    DialogCtrl.ins.promise(8102);
    // Asked for after the missed story was promised, and expected to wait for it.
    VQSquareDataMgr.ins.showSomeDialog(1111);
    for (let taps = 0; taps < 60 && owedPopups().length > 0; taps++) {
      await play(500);
      stage.input.tap(540, 900);
    }
    expect(told.map(([, story]) => story)).toEqual([8102, 1111]);
  });

  test("keeps auto exploration where it is as long as a missed story is told", async () => {
    const { player } = await startOnMainScreen({ chapter: 8, pointsCleared: 2 });
    await untilRest();
    touch(); // he is there
    DialogCtrl.ins.recall([8102]);
    const { uiName } = UINameConst.VQDialogView;
    await until(() => FGUIManager.ins.topPageName === uiName);
    VQAutoExploreMgr.ins.switchButton(true);
    const point = () => furthestExploreEvent(player.data);
    const before = point();
    // Nobody taps for 15 seconds, so the story stays open, and auto exploration must not move
    // although it is switched on.
    await play(15_000);
    expect([FGUIManager.ins.topPageName, point()]).toEqual([uiName, before]);
    while (FGUIManager.ins.topPageName === uiName) {
      stage.input.tap(540, 900);
      await play(500);
    }
    await until(() => point() > before);
  });

  test("is asked for once more: what has become pointless meanwhile is not told", async () => {
    const { server } = await startOnMainScreen({ cLv: 12 });
    PopupCtrl.ins.setCanPop(false, "test");
    // The gift is for level 11 while he starts at 12. It is noted all the same; whether it still
    // has a point is asked when missed popups are gathered after login.
    E.ins.event(EventName.START_POPUP, [PopupType.VQPlayerLevelGift, 11]);
    await play(300);
    expect(owedPopups()).toHaveLength(1);
    reloadPage(server);
    await logIn();
    await mainScreen();
    await play(1500);
    // Both are needed: the entry is gone from the ledger, and no popup is on its way in its place.
    expect([owedPopups().length, PopupCtrl.ins.isBusy]).toEqual([0, false]);
  });
});
