/*
 * Opens popups, story dialogs and the dialog editor, and leaves each in the state to be pictured.
 * Most go through `start`, which raises the popup event as the game would, and then wait for a
 * text or an active panel that proves the popup is up. The helpers `reward`, `story`, `popup` and
 * `editor` return whole scenes, so their arguments are fixed when the module loads but their steps
 * run later, inside the game.
 */
import { findNodes, tap, tapText, timer, UIInput, uiRoot } from "../../engine";
import { PopupType } from "../message/enums";
import { ResourceRecoveryData } from "../message/vq/resourceRecovery";
import { sampleLevelUp, sampleRecovery, sampleRewards } from "../src/debug/samples";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQSettingMgr } from "../src/module/VQSettings/VQSettingMgr";
import { VQShowItem } from "../src/module/VQShowItem/VQShowItem";
import { ServerTime } from "../src/utils/ServerTime";
import { inGame, play, settle, until, viewScene } from "./scene";

const start = (type: PopupType, data: unknown) => E.ins.event(EventName.START_POPUP, [type, data]);

const reward = (count: number, tag?: string) =>
  inGame(async () => {
    start(PopupType.Settlement, sampleRewards(count, tag));
    await until("恭喜获得");
    await play(1000);
  });

/** Stops on the line `lines` of the group, shown whole. */
const story = (groupId: number, lines: number) =>
  inGame(async () => {
    // `showIndex` counts from 0: with `lines` at 4 the clicks go on until it is 3. They also go on
    // while the current line is still appearing, so that the last one ends up whole.
    start(PopupType.VQDialog, groupId);
    const view = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName));
    while (view.showIndex < lines - 1 || view.nowShowCell?.isShowing) {
      view.onClick();
      await play(100);
    }
  });

/**
 * The data comes as a function so that samples such as `sampleLevelUp(30)` are built inside the
 * running scene, not on import.
 */
const popup = (type: PopupType, data: () => unknown) =>
  inGame(async () => {
    start(type, data());
    await until("点击空白处关闭");
  });

export const VQCreatePlayerView = inGame(() => {}, { player: "new" });
export const createHeroine = inGame(
  async () => {
    tapText("探宝姑娘");
    await settle();
    // Takes the first input found once the view has settled, and sets its text directly instead of
    // typing. The name is 13 characters long.
    const [name] = findNodes((node) => node instanceof UIInput) as UIInput[];
    name.text = "一二三四五六七八九十一二三";
    tapText("进入游戏");
  },
  { player: "new" },
);

export const accountDeletion = inGame(async () => {
  // Set before the popup starts, since it is what the popup counts down to. The time is in
  // seconds: 6.15 × 86,400 = 531,360, or 6 days and 3.6 hours from now.
  VQSettingMgr.ins.deletesAt = ServerTime.serverTime + 6.15 * 86_400;
  start(PopupType.AccountDeletion, undefined);
  await until("撤销注销");
});

export const rewardOne = reward(1, "antiqueSacrifice-big");
export const VQGetRewardView = reward(10);
export const rewardThirty = reward(30);
export const showItem = inGame(() => {
  const showcase = VQShowItem.createInstance();
  uiRoot.addChild(showcase.set({ centerX: 0, centerY: -130, sortingOrder: 2 })).refresh(305);
});

export const storyNarrator = story(8101, 1);
export const VQDialogView = story(8102, 4);
export const storyDog = story(2901, 2);
export const storyThing = story(202007, 2);
export const storyMonster = story(227001, 1);

export const VQGetNewFuncView = inGame(async () => {
  start(PopupType.VQGetFunc, 2);
  // Or it has closed by itself before the picture is taken.
  timer.clearAll(
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGetNewFuncView.uiName)),
  );
});
export const VQFuyuanGetView = popup(PopupType.VQGetFuyuan, () => 1);
export const VQTipsLvUpView = popup(PopupType.VQRoleLvUp, () => sampleLevelUp(30));

export const VQEXPRecoveryView = viewScene(
  "VQEXPRecoveryView",
  Object.assign(new ResourceRecoveryData(), { exp: 48_200 }),
);
export const VQPlayResRecoveryView = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayResRecoveryView, { args: sampleRecovery() });
  await until("全部找回");
});
export const recoveryEmpty = viewScene("VQPlayResRecoveryView");

const editor = (then?: () => void) =>
  inGame(async () => {
    const { VQDialogEditor: info } = UINameConst;
    FGUIManager.ins.createOrOpenPanel(info);
    const view = await until(() => FGUIManager.ins.getActivePanel(info.uiName));
    // Both lists must be filled before the emoji items are clicked.
    await until(() => view._urlArr.length > 0 && view._imgArr.length > 0);
    view._onClickEmojiItem(1, 0);
    view._onClickEmojiItem(2, 0);
    // The id has to be in the field before the load button's handler runs.
    view.ui.m_dialogId.text = "810501";
    view._onClickLoadBtn();
    await settle();
    then?.();
  });

export const VQDialogEditor = editor();
/**
 * Runs as the `then` of `editor`, after the dialog has loaded and settled, so the editor's panel
 * is active and its button can be tapped.
 */
export const VQDailogEditorPopView = editor(() =>
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQDialogEditor.uiName)!.ui.m_emojiBtn),
);
