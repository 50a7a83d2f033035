/*
 * Shows the guild's wonders, from a plain visit to gifts, building and the smaller panels over the
 * page. Most scenes go through atSquare, which waits for the guild's data, jumps to the page, puts
 * away the book of the first visit and only then runs the scene's own step. The scene of the first
 * visit stops while the book is still open, and the last one reaches the page by a tap on the map.
 */
import { tap, tapText } from "../../engine";
import { eUnionWonderType, FakeSLGFixedGridCFGIdEm } from "../message/enums";
import { FGUIManager, type UIInfo, UINameConst } from "../src/manager/FGUI";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { JumpView } from "../src/module/jump/JumpView";
import { VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildWonderMgr } from "../src/module/VQGuildWonder/VQGuildWonderMgr";
import { VQGuildWonderTbl } from "../src/tbl";
import { film, inGame, play, until } from "./scene";

const WONDERS = 1264;
const MEMBER = { cLv: 14, shipGrade: 40, inGuild: true, stock: { 232: 300, GOLD: 900 } };
const views = UINameConst;
const { jiaoban, zhangcai } = eUnionWonderType;

const page = () => until(() => FGUIManager.ins.getActivePanel(views.VQGuildWonderView.uiName));

const atSquare = (then: () => Promise<unknown> = async () => {}) =>
  inGame(async () => {
    await until(() => VQGuildSLGDataMgr.ins.isHasGuildData);
    JumpView.jump(WONDERS);
    await page();
    await until("旧书翻开了"); // at the first visit
    await play(700);
    tapText("知道了");
    await play(2600);
    // News of a wonder's growth can lie over the page here; it would hide it and take the taps
    // that follow.
    FGUIManager.ins.closePanel(views.WonderLvUpView.uiName);
    await play(700);
    await then();
  }, MEMBER);

/** To the next one, past the news of its growth. */
const turn = async () => {
  const { ui } = await page();
  tap(ui.m_btn_right);
  await play(2200);
  FGUIManager.ins.closePanel(views.WonderLvUpView.uiName);
  await play(600);
};

/**
 * The cast lets args of any shape through, so the caller has to know what the view expects.
 */
const open = <A>(view: UIInfo, args?: A) => {
  FGUIManager.ins.createOrOpenPanel2(view, { args, isCloseOther: false } as object);
  return play(1500);
};

export const VQGuildWonderView = atSquare();
/** The old book opens over it. */
export const wonderFirstVisit = inGame(async () => {
  await until(() => VQGuildSLGDataMgr.ins.isHasGuildData);
  JumpView.jump(WONDERS);
  await until("旧书翻开了");
  await play(1500);
}, MEMBER);
/** A gift: the bricks fly up. */
export const wonderGift = atSquare(async () => {
  const { ui } = await page();
  // Turning changes the wonder within the same panel, so the ui taken before it still serves for
  // the tap after it.
  await turn();
  tap(ui.m_btn_normal);
  await film(8, 120);
});
/** As high as it can be built. */
export const wonderTop = atSquare(async () => {
  // Written before the two turns, so the page finds level 30 when it arrives at this wonder.
  VQGuildSLGDataMgr.ins.wonderData[zhangcai] = { level: 30, score: 153000 };
  await turn();
  await turn();
});
export const VQGuildWonderBuildView = atSquare(async () => {
  tapText("去添砖");
  await until("停在这里");
  await play(900);
  tapText("停在这里");
  await play(1500);
});
export const VQWonderCarView = atSquare(() => open(views.VQWonderCarView));
export const VQGuildWonderRankView = atSquare(async () => {
  const { ui } = await page();
  tap(ui.m_btn_normal);
  await play(500);
  await open(views.VQGuildWonderRankView);
});
export const VQTipsWonderSkillView = atSquare(() =>
  open(views.VQTipsWonderSkillView, VQGuildWonderTbl.getCfgByTypeAndLv(jiaoban, 3)),
);
export const WonderLvUpView = atSquare(() => open(views.WonderLvUpView, jiaoban));
export const VQWonderHangupTipsView = atSquare(async () => {
  // The build goes out first and gets a moment to be answered before the tip about it opens.
  VQGuildWonderMgr.ins.unionWonderBuild(jiaoban);
  await play(500);
  await open(views.VQWonderHangupTipsView, jiaoban);
});
/** Tapped on the map. */
export const VQGuildWonderView2 = inGame(async () => {
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(800);
  const point = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Wonder1);
  // Awaited, so the map has moved to the wonder before the tap lands on it.
  await FakePlaySLGMgr.ins.changeMapPosByPoint(point);
  FakePlaySLGMgr.ins.onClickMap(point);
  await play(2500);
}, MEMBER);
