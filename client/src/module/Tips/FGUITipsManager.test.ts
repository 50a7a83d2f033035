/*
 * Drives the tips system through a running game: records are taken from FGUITipsManager, filled
 * and shown, and the tests then tap what is on screen and look at windows, events and mutes. Time
 * moves by play and until, or by setting the clock forward, so a step that needs a window to load
 * or an animation to end has to wait for it explicitly. The closings told during a test are
 * collected in one shared list, which is emptied before the next.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { clock, stage, tap, tapText, textsOnScreen, uiRoot } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { type RunningGame, startGame } from "../../../../testing/startGame";
import { ArtifactType, enumArenaType } from "../../../message/enums";
import { roundButton } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQArtifactTbl } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { askPrice } from "./askPrice";
import { askToConfirm } from "./askToConfirm";
import { catalogue, type TipsEvent } from "./catalogue";
import { DontShowWarnMgr, WarnLayerEm } from "./DontShowWarnMgr";
import { FGUITipsManager } from "./FGUITipsManager";
import { TipsTaskDataBase } from "./records/tasks";
import type { TipsDataBase } from "./TipsDataBase";
import { TipsSelectData } from "./TipsSelectData";

const ANIMATION_MS = 400;
const HOUR_MS = 3_600_000;

let running: RunningGame;
let closed: TipsDataBase[];

/**
 * Functions and not constants, because the top level of the module runs before startGame, and
 * dialog has to see the window of the moment. It gives undefined when no dialog is open.
 */
const tips = () => FGUITipsManager.ins;
const dialog = () => FGUIManager.ins.getActivePanel(UINameConst.TipsSelectView.uiName);

/**
 * getData resets the pooled record first, so fields that are not named here have their defaults.
 * The result is that same pooled object: a later ask changes what an earlier caller still holds.
 */
function ask(fields: Partial<TipsSelectData>): TipsSelectData {
  const record = Object.assign(tips().getData(EventName.TIPS_SELECT_VIEW), fields);
  record.show();
  return record;
}

/**
 * Waits before the tap for the window to finish opening, and after it for the closing and whatever
 * the handler opens.
 */
async function answer(label: string): Promise<void> {
  await play(ANIMATION_MS);
  tapText(label);
  await play(ANIMATION_MS);
}

beforeEach(async () => {
  running = await startGame();
  closed = [];
  // Keeps the records themselves, not copies, so a later getData for the same event also changes
  // what is listed here.
  E.ins.on(EventName.TIPS_PANEL_CLOSE, null, (record) => closed.push(record!));
});

describe("the records", () => {
  test("every event has one record, which raises that event", () => {
    for (const event of Object.keys(catalogue) as TipsEvent[]) {
      const record = tips().getData(event);
      expect([record.eventName, tips().getData(event) === record]).toEqual([event, true]);
    }
    // TipsDataBase.show raises an event; this class's own show throws instead.
    expect(() => new TipsTaskDataBase().show()).toThrow("Method not implemented.");
  });

  test("a reset forgets the last caller, but not who opens it or which arena it is", () => {
    // Fills the pooled record as a caller would. The getData below hands out the same object, with
    // title put back by resetBase and the other two by the record's own reset.
    Object.assign(tips().getData(EventName.VQ_SKILL_DESC_TIP), { isMe: false, lv: 4, title: "旧" });
    tips().getData(EventName.VQ_ARENA_DIALOG).arenaType = enumArenaType.advance;

    expect(tips().getData(EventName.VQ_SKILL_DESC_TIP)).toMatchObject({
      isMe: true,
      lv: 0,
      title: "",
    });
    expect(tips().getData(EventName.VQ_ARENA_DIALOG).arenaType).toBe(enumArenaType.advance);
    // resetBase leaves isAutoOpen alone, so the value with which this record was built outlives
    // the reset that getData has just made.
    expect(tips().getData(EventName.VQ_NEW_EQUIP_VIEW).isAutoOpen).toBe(true);
  });
});

describe("opening and closing", () => {
  test("what is shown anew comes above the page that has opened over it", async () => {
    ask({ context: "走吗？" });
    await play(ANIMATION_MS);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRankMainView);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQRankMainView.uiName));
    const answered = vi.fn();
    ask({ context: "真的走吗？", btnConfirmName: "走", btnConfirmHandle: answered });
    // tapText throws when the label is covered, so this also proves that the open dialog was
    // lifted above the rank page.
    await answer("走");
    expect(answered).toHaveBeenCalled();
  });

  test("a question goes with its window, but not with one that makes way for it", async () => {
    // Loaded beforehand, the dialog can open within the frame of the tap. That is the case which
    // the frame comparison in TipsSelectView.onPanel is there for.
    await FGUIManager.ins.preload(UINameConst.TipsSelectView);
    const { uiName } = UINameConst.VQMailView;
    const close = () => FGUIManager.ins.closePanel(uiName);
    for (const makesWay of [false, true]) {
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
      const { ui } = await until(() =>
        FGUIManager.ins.getActivePanel(UINameConst.VQMailView.uiName),
      );
      ui.m_btn_get.onClick(null, () => {
        ask({ context: "都领？" });
        // Closes the asking window in the frame of the question, which counts as making way. In
        // the other round the window closes frames later, and the question goes with it.
        if (makesWay) close();
      });
      await play(ANIMATION_MS);
      tap(ui.m_btn_get);
      await play(ANIMATION_MS);
      close();
      await play(ANIMATION_MS);
      expect(dialog() !== undefined).toBe(makesWay);
    }
  });

  test("the tips that led here comes back after the closing is told", async () => {
    const order: string[] = [];
    for (const event of [EventName.TIPS_PANEL_CLOSE, EventName.VQ_ARENA_DIALOG])
      E.ins.on(event, null, () => order.push(event));
    // closePanel first tells the closing, then takes the record of preTipEvent from the pool and
    // shows it, hence the order expected below.
    const record = ask({ context: "回放结束", preTipEvent: EventName.VQ_ARENA_DIALOG });
    await answer("取消");
    expect(order).toEqual([EventName.TIPS_PANEL_CLOSE, EventName.VQ_ARENA_DIALOG]);
    expect(record.isClose).toBe(true);
  });

  test("a record in place of one that closes itself stays", async () => {
    ask({ context: "一", autoCloseTime: 1000 });
    await until("一");
    // The reset puts autoCloseTime back to 0 and the view's onEnable clears the running timer.
    // Otherwise the 1000 ms of the first question would end this one within the 1500 played.
    ask({ context: "二" });
    await play(1500);
    expect(textsOnScreen()).toContain("二");
    ask({ context: "三", autoCloseTime: 1000 });
    await play(1500);
    // One closing for three questions: a record that is replaced in the open view is not told as
    // closed.
    expect([dialog(), closed.length]).toEqual([undefined, 1]);
  });

  test("a tips that is swept away, or called off while it loads, tells its closing once", async () => {
    ask({ context: "一" });
    await until("一");
    FGUIManager.ins.closePanel(UINameConst.TipsSelectView.uiName);
    tips().getData(EventName.VQ_LOONG_MAIN).show();
    // No frame has been played since show, so this calls off an opening whose view has not
    // arrived.
    FGUIManager.ins.closePanel(UINameConst.VQLoongMainView.uiName);
    expect(closed.map((record) => [record.eventName, record.isClose])).toEqual([
      [EventName.TIPS_SELECT_VIEW, true],
      [EventName.VQ_LOONG_MAIN, true],
    ]);
  });

  test.each([false, true])(
    "while exploring, only the player's tips is lifted (auto: %s)",
    async (isAutoOpen) => {
      // Stands in for an exploration in progress. Just isOpen is given, hence the cast.
      vi.spyOn(VQAutoExploreMgr, "ins", "get").mockReturnValue({
        isOpen: true,
      } as VQAutoExploreMgr);
      ask({ isAutoOpen });
      expect((await until(dialog)).isTopLayer).toBe(!isAutoOpen);
      vi.restoreAllMocks();
    },
  );

  test.each([
    ["the player waits for what he asks for", EventName.VQ_LOONG_MAIN, UINameConst.VQLoongMainView],
    ["nobody waits for what he finds", EventName.PET_GET_NEW, UINameConst.VQGetNewPetView],
  ] as const)("behind the loading display of a slow line %s", async (_, event, info) => {
    const view = vi.spyOn(info as { view(): Promise<unknown> }, "view");
    // A promise that never settles acts as a line so slow that the view does not come at all.
    view.mockReturnValue(new Promise(() => {}));
    tips().getData(event).show();
    await play(1000);
    const waits = FGUIManager.ins.loadingStartTimeStampMap.has(info.uiName);
    expect(waits).toBe(event === EventName.VQ_LOONG_MAIN);
    // Calls off the opening, which would otherwise stay pending.
    FGUIManager.ins.closePanel(info.uiName);
  });

  test("the mask is taken away, also while it is still loading", async () => {
    const { uiName } = UINameConst.TipsMaskView;
    tips().tipsMask(true);
    // No frame lies between the two calls, so tipsMask meets a window that is still opening. The
    // second half of the test removes one that is already up.
    tips().tipsMask(false);
    await play();
    expect(FGUIManager.ins.getPanel(uiName)).toBeUndefined();

    ask({ context: "一" });
    await play(ANIMATION_MS);
    tips().tipsMask(true);
    await play();
    // The mask lies over the dialog, so its button cannot be reached until the mask has gone.
    expect(() => tapText("确定")).toThrow();
    tips().tipsMask(false);
    await answer("确定");
  });

  test.each([
    [ArtifactType.Story, "VQGetNewArtifact2View"],
    [ArtifactType.Normal, "VQGetNewArtifactView"],
    [ArtifactType.Best, "VQGetNewArtifact3View"],
    [0, "VQMainView"],
  ])("an artifact of type %i is presented in %s", async (type, view) => {
    const record = tips().getData(EventName.VQ_GET_NEW_ARTIFACT);
    // For 0 none of the three types matches, whether or not a row is found, so no window opens and
    // the main view stays on top.
    record.id = VQArtifactTbl.getAllCfg().find((row) => row.type === type)?.id ?? 0;
    record.show();
    await play();
    expect(FGUIManager.ins.topPageName).toBe(view);
  });

  test("a compared piece that has left the bag ends the comparison, whatever waits", () => {
    const { equipArr } = DC.selfVo.bagData;
    Object.assign(tips(), { isShowEquip: true, curEquip: equipArr[0], euqips: [equipArr[1]] });
    expect(tips().checkHasEquipView()).toBe(true);
    equipArr.shift();
    // The array is filled from left to right, so the check runs before curEquip is read. It finds
    // the shown piece gone, clears it and returns false although one piece waits. The next check
    // sees that nothing is showing, counts the one waiting and returns true.
    expect([tips().checkHasEquipView(), tips().curEquip]).toEqual([false, null]);
    expect(tips().checkHasEquipView()).toBe(true);
  });
});

describe("the confirm dialog", () => {
  test("a second question replaces the first, even while the window loads", async () => {
    const done: number[] = [];
    ask({ title: "头一个", context: "一", btnConfirmHandle: () => done.push(1) });
    // Built outside the pool, so the pooled record still carries the first question. With no frame
    // played in between, the window is handed this one while it loads.
    Object.assign(new TipsSelectData(), {
      context: "二",
      btnConfirmHandle: () => done.push(2),
    }).show();
    await until("二");
    expect(textsOnScreen()).toContain("提示");
    // Taken from the pool and filled, but never shown.
    tips().getData(EventName.TIPS_SELECT_VIEW).btnConfirmHandle = () => done.push(3);
    await answer("确定");
    expect([done, dialog()]).toEqual([[2], undefined]);
  });

  test("a notice has no way out but its button, whose action may ask on", async () => {
    ask({ type: 1, context: "结束了", btnConfirmHandle: () => ask({ context: "再来一次？" }) });
    await play(ANIMATION_MS);
    // TipsSelectView sets closesOnRequest to false, so it does not listen for this event and the
    // notice is still there to be answered.
    E.ins.event(EventName.TIPS_CLOSE);
    expect(textsOnScreen()).not.toContain("取消");
    expect(dialog()?.ui.m_btn_close.visible).toBe(false);
    await answer("确定");
    // The handler runs after the notice has closed, so the new question is not closed along with
    // it. The reset has made the type a question again, which brings the cancel button back.
    expect(textsOnScreen()).toEqual(expect.arrayContaining(["再来一次？", "取消"]));
  });

  test("a long text has a bar that follows it, and a short one in its place has none", async () => {
    ask({ context: "很长<br>".repeat(40) });
    const { m_words, m_scrollBar } = (await until(dialog)).ui;
    await play();
    expect(m_scrollBar.visible).toBe(true);
    m_words.scrollPane.scrollBottom();
    await play();
    const { y, offsetY, height } = m_scrollBar.m_thumb;
    // At the end of the text the thumb's lower edge meets the lower edge of the pane: in a pane
    // 300 high, a thumb of 100 with no offset would have y 200.
    expect(y + offsetY + height).toBe(m_words.height);
    ask({ context: "很短" });
    await play();
    expect(m_scrollBar.visible).toBe(false);
  });

  test("only a confirmed tick mutes, only that question, up to its price, and until the day turns at 5:00", async () => {
    // Without a price isLayerNeedShow takes 0, which exceeds no stored price, so just the time of
    // the muting decides.
    const asks = (...question: [layer: WarnLayerEm, price?: number]) =>
      DontShowWarnMgr.inst.isLayerNeedShow(...question);
    for (const [label, isAsked] of [
      ["取消", true],
      ["确定", false],
    ] as const) {
      askPrice(["GOLD", 20], "多来一回", WarnLayerEm.DailyShop, () => {});
      await play(ANIMATION_MS);
      tap((await until(dialog)).ui.m_dontShow);
      await answer(label);
      expect([asks(WarnLayerEm.DailyShop), asks(WarnLayerEm.ArenaBuyTicket)]).toEqual([
        isAsked,
        true,
      ]);
    }
    // The mute was stored with the price 20. 20 is not above it and stays muted, while 30 is and
    // asks again.
    expect([20, 30].map((price) => asks(WarnLayerEm.DailyShop, price))).toEqual([false, true]);
    DontShowWarnMgr.inst.setLayerShow(WarnLayerEm.CollectionDecomposeRed, false);
    // The hours add up to 16 and then 18 after the start. For 5:00 to fall between them, the game
    // has to start between 11:00 and 13:00.
    for (const [hours, isAsked] of [
      [16, false],
      [2, true],
    ] as const) {
      clock.now += hours * HOUR_MS;
      running.server.tick();
      await play();
      expect([asks(WarnLayerEm.DailyShop), asks(WarnLayerEm.CollectionDecomposeRed)]).toEqual([
        isAsked,
        false,
      ]);
    }
  });

  test("a price that is asked for goes with its day, and any other question stays", async () => {
    // Inside the loop, ask is the function of the row and hides the helper of the same name.
    for (const [ask, isLeft] of [
      [() => askPrice(["GOLD", 20], "多来一回", undefined, () => {}), false],
      [() => askToConfirm("走吗？", () => {}), true],
    ] as const) {
      ask();
      await until(dialog);
      // A full day passes one turn of the day whatever the hour of the start.
      clock.now += 24 * HOUR_MS;
      running.server.tick();
      await play(2 * ANIMATION_MS);
      expect(dialog() !== undefined).toBe(isLeft);
    }
  });

  test("a yes to what has just been decided does nothing", async () => {
    let [holds, done] = [true, 0];
    askToConfirm("还要吗？", () => done++, { holds: () => holds });
    await until(dialog);
    await play(ANIMATION_MS);
    // Changed once the question is on screen, so only a check made at the moment of the answer can
    // notice it.
    holds = false;
    tapText("确定");
    expect(done).toBe(0);
  });

  test("of two quick taps on a button whose question is muted one counts", async () => {
    const layer = WarnLayerEm.ArenaBuyTicket;
    // False means do not show, so this mutes the question. No price is given, so no price brings
    // it back.
    DontShowWarnMgr.inst.setLayerShow(layer, false);
    let bought = 0;
    // Placed at 400 and 84 wide, the button has its centre at 442, where the sign is; 410 is still
    // on its face.
    const button = uiRoot.addChild(roundButton("add", 84).create()).setXY(400, 400);
    button.onClick(button, () => askToConfirm("买吗？", () => bought++, { layer }));
    // On its sign, and beside it.
    for (const [x, pause] of [
      [442, 150],
      [410, 500],
      [442, 150],
    ]) {
      stage.input.tap(x, 442);
      await play(pause);
    }
    // The first tap counts. The second comes 150 ms later, within the 400 of a double tap, and
    // does not. The third comes 500 ms after that, when the first has been forgotten, and counts
    // again.
    expect(bought).toBe(2);
  });
});
