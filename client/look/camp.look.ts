import { tap, tapText } from "../../engine";
import { CustomIndexEm, CustomKey } from "../message/enums";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { VQMainCampsiteView as Camp } from "../src/module/VQMainCampsite/VQMainCampsiteView";
import { film, type GameOptions, inGame, play, until } from "./scene";

const GROWN: GameOptions = { cLv: 13, chapter: 22, stock: { 211: 30 } };

const atCamp = (script: (camp: Camp) => unknown, options = GROWN) =>
  inGame(async () => {
    tapText("营地");
    const camp = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQMainCampsiteView.uiName),
    );
    await play(500);
    await script(camp);
  }, options);

async function tapThrough(...texts: string[]): Promise<void> {
  for (const text of texts) {
    await until(text);
    await play(900);
    tapText(text);
  }
  await play(500);
}

export const VQMainCampsiteView = atCamp(() => {});
export const campWest = atCamp((camp) => camp.ctr.moveBuild("comp_cave", false));
export const campEast = atCamp((camp) => camp.ctr.moveBuild("horcrux", false));
export const campFirstVisit = atCamp(() => {}, { player: "created", chapter: 4, shipGrade: 5 });
export const campDog = atCamp(() => film(8, 700, { x: 0, y: 1000, width: 1080, height: 700 }));
export const campBuilding = atCamp(async (camp) => {
  DC.setCustomData(CustomIndexEm.VQMainCampsiteGuild, CustomKey.VQMainCampsiteGuild, []);
  camp.ctr.playBuild("petLottery");
  await tapThrough("跳过");
  await film(6, 250);
});
export const campFind = atCamp(
  async (camp) => {
    camp.ctr.moveBuild("comp_difeng", false);
    for (let digs = 0; digs < 80 && !camp.ui.m_effect_mask.visible; digs++) {
      tap(camp.panel.m_comp_difeng);
      await play(200);
    }
    await film(8, 300);
  },
  { ...GROWN, stock: { 214: 200 } },
);

export const VQMainCampsiteBagView = atCamp((camp) => tap(camp.panel.m_comp_store), {
  stock: { 311: 1, 325: 2, 5706: 70 },
});

export const VQMaterialMainView = atCamp(() => tapThrough("采集"));
export const VQMaterialListView = atCamp(() => tapThrough("采集", "料堆"));
export const VQMaterialRankList = atCamp(() => tapThrough("采集", "排行"));
export const VQMaterialCollectView = atCamp(() => tapThrough("采集", "去采集", "开挖"));
export const materialNextPile = atCamp(async () => {
  await tapThrough("采集", "灵果坳", "去采集", "一口气挖完");
  tapText("开挖");
  await film(8, 400);
});

export const VQQuestionView = inGame(() => tapThrough("菜单", "问卷", "看见小黄就跟来了"));
export const VQQuestionView2 = atCamp(() =>
  tapThrough("问卷", "说来话长", "下一题", "半个时辰", "下一题", "伙伴拌嘴", "古董的来历"),
);
