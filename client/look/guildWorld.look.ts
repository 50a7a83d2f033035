import { tapText } from "../../engine";
import { unionSLGType } from "../message/enums";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { SLGArmyMgr } from "../src/module/VQGuildWorld/mgr/SLGArmyMgr";
import { VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { distanceBetween } from "../src/module/VQGuildWorld/rules/grid";
import { film, inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true };

/** The way in, to the own tent. */
export const VQGuildWorldView = inGame(async () => {
  tapText("探宝团");
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName));
  await until(() => FakePlaySLGMgr.ins.running);
  await play(2500);
}, MEMBER);

/** From as far as one can see, with armies on their way; then a fling over the country. */
export const guildMarches = inGame(async () => {
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(1000);
  const { events } = VQGuildSLGDataMgr.ins;
  const camp = VQGuildSLGDataMgr.ins.selfCampData?.point ?? 0;
  const near = events
    .filter(({ type, isDie }) => type === unionSLGType.monster && !isDie)
    .sort((a, b) => distanceBetween(camp, a.point) - distanceBetween(camp, b.point));
  for (const { guid } of near.slice(0, 3)) {
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(guid);
    await play(300);
  }
  FakePlaySLGMgr.ins.beginMapScale(0.6, 0.4);
  await play(4000);
  await film(6, 400);
}, MEMBER);

/** Where the country ends. */
export const guildBorder = inGame(async () => {
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await FakePlaySLGMgr.ins.changeMapPosByPoint(80 * 79 + 1);
  FakePlaySLGMgr.ins.beginMapScale(0.6);
  await play(2500);
}, MEMBER);

const onMap = (point: () => number, then = async () => {}) =>
  inGame(async () => {
    tapText("探宝团");
    await until(() => FakePlaySLGMgr.ins.running);
    await play(800);
    await FakePlaySLGMgr.ins.changeMapPosByPoint(point());
    FakePlaySLGMgr.ins.onClickMap(point());
    await play(1500);
    await then();
  }, MEMBER);
const eventOf = (kind: unionSLGType) =>
  VQGuildSLGDataMgr.ins.events.find(({ type }) => type === kind)?.point ?? 1;

export const VQGuildWorldTip1 = onMap(() => VQGuildSLGDataMgr.ins.selfCampData?.point ?? 1);
export const VQGuildWorldTip2 = onMap(() => eventOf(unionSLGType.monster));

/** Searched for and found. */
export const VQGuildWorldTip4 = inGame(async () => {
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(800);
  tapText("探查");
  const [found] = await until(() => {
    const finds = Object.values(VQGuildSLGDataMgr.ins._radarEventMap);
    return finds.length > 0 && finds;
  });
  await play(600);
  await FakePlaySLGMgr.ins.changeMapPosByPoint(found.point);
  FakePlaySLGMgr.ins.onClickMap(found.point);
  await play(1500);
}, MEMBER);

export const VQGuildWorldModuleView = inGame(async () => {
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(800);
  tapText("去处");
  await play(1500);
}, MEMBER);
