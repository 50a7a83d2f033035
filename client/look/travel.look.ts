import { tap, tapText } from "../../engine";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { DC } from "../src/manager/DataCenter";
import { EventName } from "../src/manager/EventName";
import { E } from "../src/manager/E";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { TravelClientData } from "../src/module/travel/TravelClientData";
import { film, type GameOptions, inGame, play, until } from "./scene";

const [TRAVEL, POINTS] = [1245, 240];

const atCrossroads = (then = async () => {}, options?: GameOptions) =>
  inGame(async () => {
    JumpView.jump(TRAVEL);
    await until("开始旅行");
    await play(900);
    await then();
  }, options);

/** On the first road, with so many events around him. */
const onTheWay = (events: number, then = async () => {}) =>
  atCrossroads(async () => {
    tapText("开始旅行");
    await until("出发");
    await play(600);
    tapText("出发");
    await until(() => DC.selfVo.travelData.cfgId);
    await play(900);
    for (let at = 0; at < events; at++) {
      const { ui } = FGUIManager.ins.getActivePanel(UINameConst.TravelView.uiName)!;
      tap(ui.m_game.m_btn_stroll);
      await play(1800);
    }
    await then();
  });

/** Puts the first fight on show, and goes into it. */
const intoFight = async () => {
  const fight = TravelClientData.ins.getEventDataOpera().find(({ tbl }) => tbl.getType() === 1)!;
  E.ins.event(EventName.TRAVEL_CLICK_ITEM, [fight]);
  await play(400);
};

export const TravelView = atCrossroads();
export const travelRanking = atCrossroads(async () => {
  tapText("排行");
  await play(900);
});
export const travelShop = atCrossroads(
  async () => {
    tapText("商店");
    await play(900);
  },
  { stock: { 240: 100 } },
);
export const TravelPropAddView = atCrossroads(async () => {
  tapText("开始旅行");
  await until("出发");
  tapText("他自己挑");
  await play(900);
});
export const travelBoard = onTheWay(6, intoFight);
/** A story with its options. */
export const travelStory = onTheWay(6, async () => {
  const story = TravelClientData.ins.getEventDataOpera().find(({ tbl }) => tbl.getType() === 2)!;
  E.ins.event(EventName.TRAVEL_CLICK_ITEM, [story]);
  await play(400);
  tapText("看看去  脚力5");
  await play(900);
});
export const VQTravelCombatView = onTheWay(6, async () => {
  await intoFight();
  tapText("上前");
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQTravelCombatView.uiName));
  await film(10, 200);
});
export const TravelEndView = onTheWay(0, async () => {
  // Whom he meets is left to chance.
  const invArr = [new InventoryAddGS2C().addItem(POINTS, 36)];
  Object.assign(DC.selfVo.travelData, { dayNum: 42, invArr });
  await until("回家");
  tapText("回家");
  await until("到家门口了");
  await play(900);
});
export const TravelRecordView = onTheWay(0, async () => {
  tapText("行囊");
  await play(900);
});
export const TravelWeekView = atCrossroads(async () => {
  tapText("本周见闻");
  await play(900);
});
