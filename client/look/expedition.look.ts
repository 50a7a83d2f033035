/*
 * Puts the expedition's panels and a few others into prepared states, one scene to an export. The
 * main view is reached by a jump and a wait for its world, while the expedition's other views are
 * opened directly over the running game. What these show is written into `DC.expeditionData`
 * before they open; the main view is already open by then and has to be refreshed.
 */
import { tap } from "../../engine";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { world } from "../src/module/fakeWorld/scope";
import { JumpView } from "../src/module/jump/JumpView";
import { VQAdventureTbl } from "../src/tbl";
import { film, type GameOptions, inGame, play, until, viewScene } from "./scene";

const EXPEDITION = 1246;
const options: GameOptions = { cLv: 11, shipGrade: 40, stock: { 237: 260, 212: 2 } };

const onBoard = (then: (page: ReturnType<typeof openView>) => unknown = () => {}) =>
  inGame(async () => {
    JumpView.jump(EXPEDITION);
    const view = await until(openView);
    // An active view says nothing of the world behind it. Both conditions have to hold, or the
    // scene would go on under the loading view.
    await until(() => world().isWorldLoaded && !FGUIManager.ins.getPanel("VQExploreLoadingView"));
    await play(800);
    await then(view);
  }, options);

const openView = () => FGUIManager.ins.getActivePanel(UINameConst.ExpeditionMainView.uiName)!;

export const ExpeditionMainView = onBoard(async ({ ui }) => {
  DC.expeditionData.held = [1, 5, 11, 13];
  DC.expeditionData.score = 34;
  openView().pages[0].refresh();
  tap(ui.m_content1.m_btn_roll);
  // Ten pictures, 260 ms apart, follow the roll for about two and a half seconds.
  await film(10, 260);
});
export const expeditionShop = onBoard(({ ui }) => tap(ui.m_tab1));

const rival = (nickname: string, combatPower: number) => {
  // The rivals borrow the player's own level and clothes, so they differ from him and from each
  // other only in name and combat power.
  const { headIcon, cLv, sex, skinCloth, skinWeapon, skinWing, skin2Weapon } = DC.selfVo;
  const look = {
    username: nickname,
    headIcon,
    cLv,
    sex,
    skinCloth,
    skinWeapon,
    skinWing,
    skin2Weapon,
  };
  return { ...look, nickname, combatPower };
};

export const ExpeditionFightView = inGame(async () => {
  const rivals = [rival("阿福", 81_000), rival("柳青", 102_000), rival("铁心", 124_000)];
  Object.assign(DC.expeditionData, { battle: 1, rivals });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.ExpeditionFightView);
  await play(900);
}, options);

export const ExpeditionTreasureView = inGame(async () => {
  DC.expeditionData.offer = [3, 8, 14];
  FGUIManager.ins.createOrOpenPanel2(UINameConst.ExpeditionTreasureView);
  await play(600);
}, options);

export const ExpeditionHeldView = inGame(async () => {
  DC.expeditionData.held = [1, 5, 11, 13];
  FGUIManager.ins.createOrOpenPanel2(UINameConst.ExpeditionHeldView);
  await play(600);
}, options);

const adventure = (view: UIInfo, id: number) =>
  inGame(async () => {
    // The row goes to the panel as its argument, so `id` has to belong to an adventure that this
    // view can show.
    FGUIManager.ins.createOrOpenPanel2(view, { args: VQAdventureTbl.getCfg(id) });
    await until(() => FGUIManager.ins.getActivePanel(view.uiName));
    await play(500);
  }, options);

export const VQAdventure101View = adventure(UINameConst.VQAdventure101View, 2);
export const VQAdventure102View = adventure(UINameConst.VQAdventure102View, 13);
export const VQAdventure103View = adventure(UINameConst.VQAdventure103View, 5);
export const VQAdventureChestView = adventure(UINameConst.VQAdventureChestView, 24);
export const VQAdventureSelectView = adventure(UINameConst.VQAdventureSelectView, 9);

export const VQDailyLevelChallengeView = viewScene("VQDailyLevelChallengeView", [1], options);
export const VQLevelTrialCurrentView = viewScene("VQLevelTrialCurrentView", undefined, options);
export const VQLevelTrialGiftView = viewScene("VQLevelTrialGiftView", undefined, options);

/**
 * The spread is shallow: the `stock` given here replaces the shared one whole, so 237 and 212 are
 * not in it, while `cLv` 11 and `shipGrade` 40 remain.
 */
export const VQOpenTreasureBoxView = inGame(
  async () => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQOpenTreasureBoxView);
    const { ui } = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQOpenTreasureBoxView.uiName),
    );
    await play(500);
    tap(ui.m_box3.m_btn_open);
    await film(8, 220);
  },
  { ...options, inGuild: true, stock: { 216: 3, 215: 1, 232: 260, 238: 90 } },
);
