/*
 * Stages a journey from the crossroads to the return home. `atCrossroads` opens the travel page,
 * and `onTheWay` builds on it by setting out and strolling a number of times. Since events come by
 * chance, `meet` keeps the journey going until one of the wanted kind is held, and story and fight
 * scenes continue from there.
 */
import { tap, tapText } from "../../engine";
import { TravelEventKind, TravelRequest } from "../message/enums";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { DC } from "../src/manager/DataCenter";
import { EventName } from "../src/manager/EventName";
import { E } from "../src/manager/E";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { TravelClientData } from "../src/module/travel/TravelClientData";
import { TravelCtr } from "../src/module/travel/TravelCtr";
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
    // A `cfgId` other than zero is the sign that the journey has begun; strolling has to wait for
    // it.
    await until(() => DC.selfVo.travelData.cfgId);
    await play(900);
    for (let at = 0; at < events; at++) await stroll();
    await then();
  });

async function stroll(): Promise<void> {
  // Needs the travel view to be open, and looks it up afresh for each stroll.
  const { ui } = FGUIManager.ins.getActivePanel(UINameConst.TravelView.uiName)!;
  tap(ui.m_game.m_btn_stroll);
  await play(1800);
}

/** Puts the first event of this kind on show. Whom he meets is left to chance: he goes on until one comes. */
async function meet(kind: TravelEventKind): Promise<void> {
  const { ins: board } = TravelClientData;
  // Each round looks through the held events first. Without a match it strolls for another while
  // there is room; once the board is full it sends a request for the first held event instead, to
  // make room for the next stroll. With a limit of 6 and six wrong events, that means one request,
  // then another look. Nothing but a match ends the loop.
  for (;;) {
    const held = board.getEventDataOpera();
    const event = held.find(({ tbl }) => tbl.getType() === kind);
    if (event) {
      // The event is raised with the found item, so it does not matter where on the board the item
      // stands.
      E.ins.event(EventName.TRAVEL_CLICK_ITEM, [event]);
      return void (await play(400));
    }
    if (held.length < board.getEventDataMax()) await stroll();
    else {
      TravelCtr.ins.TravelMsg(TravelRequest.Event, held[0].uuid, 1);
      await play(900);
    }
  }
}

const intoFight = () => meet(TravelEventKind.Battle);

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
  await meet(TravelEventKind.Investigation);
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
  // The day count and the gains are written before 回家 is tapped, so the end window finds them. No
  // stroll has been made by then, as `onTheWay` was given 0.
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
