/*
 * Shows the main screen and its bottom bar in their many states. Plain scenes need only inGame and
 * a tap, while onMain first collects the two panels, the event bus and the player's data through
 * parts() and passes them to the script. States that play would reach slowly are set directly on
 * controllers or data, or announced over the bus.
 */
import { tapText } from "../../engine";
import { FightEndCode, MainBottomBtnEm } from "../message/enums";
import { changePlayer, type GameOptions, inGame, play, spoilPage, until } from "./scene";

/**
 * The modules are imported when a scene runs, and both panels are awaited because they may not
 * exist yet at that time.
 */
async function parts() {
  const [{ FGUIManager, UINameConst }, { E }, { EventName }, { DC }] = await Promise.all([
    import("../src/manager/FGUI"),
    import("../src/manager/E"),
    import("../src/manager/EventName"),
    import("../src/manager/DataCenter"),
  ]);
  const main = await until(() => FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName));
  const bar = await until(() => FGUIManager.ins.getPanel(UINameConst.VQMainBottomView.uiName));
  return { main, bar, bus: E.ins, EventName, DC };
}

const onMain = (
  script: (all: Awaited<ReturnType<typeof parts>>) => unknown,
  options?: GameOptions,
) => inGame(async () => script(await parts()), options);

export const VQMainView = inGame();
export const mainCreated = inGame(() => {}, { player: "created" });
/** Through the character creation, as a girl. */
export const mainNew = inGame(
  async () => {
    tapText("探宝姑娘");
    await play(500);
    tapText("进入游戏");
    // The creation is over once this word shows up. The pause after it lets the main screen come
    // to rest.
    await until("探险");
    await play(1500);
  },
  { player: "new" },
);
export const mainFirstEvening = inGame(() => {}, {
  player: "created",
  chapter: 6,
  shipGrade: 9,
  cLv: 3,
});
export const mainMenu = inGame(() => tapText("菜单"));
export const mainAuto = inGame(() => tapText("自动"));
export const mainTired = onMain(
  ({ main }) => {
    // The state is set before the tap, so the tap meets a player who has only 2 POWER left but
    // plenty of GOLD.
    main.setFindBigState(1);
    tapText("没体力");
  },
  { stock: { POWER: 2, GOLD: 99_999_999 } },
);

export const mainBoss = onMain(({ main }) => (main.ui.m_midBtns.m_tanbao.m_c1.selectedIndex = 6));

export const mainSquareBoss = onMain(({ main }) => {
  main.ui.m_midBtns.m_tanbao.m_c1.selectedIndex = 13;
  main.ui.m_exploreProgressBar.m_c1.selectedIndex = 5;
  main.changeSquareMode(2);
});

/** All that comes and goes, at once. */
export const mainBusy = onMain(async ({ main, bar, bus, EventName, DC }) => {
  const { VQAchievementTbl, VQBoomHintTbl } = await import("../src/tbl");
  const { BoomHintData } = await import("../message/vq/VQExploreProgressMsg");
  const { VQReddotManager } = await import("../src/module/VQReddot/VQReddotManager");
  const { VQReddotConst: red } = await import("../src/module/VQReddot/VQReddotConst");
  // A count of 1 is enough to light each of these five dots.
  for (const name of [
    red.hangUpBun,
    red.playerLv,
    red.settingHead,
    red.guildShop,
    red.mainFastCost,
  ])
    VQReddotManager.ins.setReddotCount(name, 1);
  // Gives four hints, the first and last from the same row, since find() returns the first row of
  // a type. An infinite end time is one that no clock reaches.
  DC.selfVo.z7z8Data.boomData.hintArr = [1, 2, 3, 1].map((type) =>
    BoomHintData.with({
      cfgId: VQBoomHintTbl.getAllCfg().find((row) => row.type === type)?.id,
      eT: Infinity,
    }),
  );
  bar.ui.m_c1.selectedIndex = 4;
  bar.ui.m_chatLine.m_c1.selectedIndex = 1;
  bar.ui.m_chatLine.m_time.text = "01:25";
  // A common base for the three events below, which override only what differs.
  const fight = { type: 1, title: "主线塔", subTitle: "第 12 层", progress: 0.6, state: 0 };
  bus.event(EventName.VQ_BG_FIGHT_BEGIN, fight);
  bus.event(EventName.VQ_BG_FIGHT_BEGIN, { ...fight, type: 2, title: "每日关卡", progress: 1 });
  // Ends the fight of type 2 just begun with full progress. The one of type 1 gets no end, so a
  // running and a finished fight stand side by side.
  bus.event(EventName.VQ_BG_FIGHT_END, {
    ...fight,
    type: 2,
    state: 1,
    endCode: FightEndCode.Normal,
  });
  // The data is changed before the event, so listeners that read the task find the new status.
  Object.assign(DC.selfVo.newTask, { status: 2 });
  bus.event(EventName.NEW_TASK_CHANGE, [false]);
  await play(1000);
  main.mainFunction.popAchievement(VQAchievementTbl.getAllCfg()[0].id);
});

export const mainNewFunction = inGame(
  async () => {
    // The player starts as just created and is raised to level 4 while the game runs, because the
    // window answers to the change and not to the level at the start.
    await changePlayer({ cLv: 4 });
    await until("点击空白处关闭");
    await play(1200);
  },
  { player: "created" },
);

export const mainPlainWindow = inGame(() => tapText("任务"));

/** The function area as the camp site has it, with all that is shown only there. */
export const mainCampIcons = onMain(
  async ({ main }) => {
    // The results are taken by position, so the order of the names has to match the order of the
    // imports.
    const [ui, { VQMainFunctionEntrance }, { EntranceFrom }, recharge, stones, activities] =
      await Promise.all([
        import("../res/ui/VQMainFunction"),
        import("../src/module/VQMain/view/VQMainFunctionEntrance"),
        import("../src/VQDefines"),
        import("../src/module/VQFirstRecharge/VQFirstRechargeCtrl"),
        import("../src/module/VQGambleStone/VQGambleStoneData"),
        import("../src/module/VQActivity/VQActivityManager"),
      ]);
    // Puts a plain value on the instance itself. This works even where the class has only a getter
    // of that name, on which an assignment would throw.
    Object.defineProperty(recharge.VQFirstRechargeCtrl.ins, "allPurchased", { value: false });
    spoilPage();
    recharge.VQFirstRechargeCtrl.playBubble = true;
    // Every activity asked about now counts as visible, whatever its dates.
    Object.assign(activities.VQActivityManager.ins, { getEntranceVisible: () => true });
    const stoneDay = { setting: {}, openTimeArr: [Infinity], showOpenTimeArr: ["20"] };
    Object.assign(stones.VQGambleStoneData.ins, stoneDay);
    // The main screen's own entrances and progress bar are hidden, so that they do not show beside
    // the camp's set added below.
    main.ui.m_function.m_entrance.visible = main.ui.m_exploreProgressBar.visible = false;
    main.ui.m_midBtns.m_btn_speed.visible = false; // the camp has an icon in its place
    // A second entrance component is made inside the same function area and driven by its own
    // controller, which is told that it belongs to the camp.
    const host = main.ui.m_function.addChild(ui.UI_Entrance.create());
    new VQMainFunctionEntrance(host, EntranceFrom.MainCampsite).addActivityData({ key: 302 });
    await play(1200);
  },
  { cLv: 12 },
);

export const VQExploreLoadingView = inGame(async () => {
  const { FGUIManager, UINameConst } = await import("../src/manager/FGUI");
  const { VQExploreLoadingView: entry } = UINameConst;
  // The panel may still be there from the start of the game. Waiting until it is gone makes sure
  // that the one found below is newly opened.
  await until(() => !FGUIManager.ins.getPanel(entry.uiName));
  FGUIManager.ins.createOrOpenPanel(entry);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(entry.uiName));
  ui.m_dog.visible = true;
  ui.m_style.selectedIndex = 2;
});

/** What stays of the main screen and the bar under the guild's world. */
export const mainGuildWorld = onMain(
  async ({ bar }) => {
    const { FGUIManager, UINameConst } = await import("../src/manager/FGUI");
    bar.onClickBtns(MainBottomBtnEm.Guild);
    const world = await until(() => FGUIManager.ins.getPanel(UINameConst.VQGuildWorldView.uiName));
    // Only the world's ui is hidden and its panel stays open, so the main screen and the bar keep
    // the state they have under it.
    world.ui.visible = false;
  },
  { inGuild: true },
);
