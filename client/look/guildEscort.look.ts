/** The escort in one of its weeks. Its state is made here: the server's week goes its own way. */
import { tap, tapText } from "../../engine";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { OtherDataGS2C } from "../message/game/OtherDataGS2C";
import { cCarryingCarInfo } from "../message/vq/unionPlaces";
import { userBaseInfo } from "../message/vq/userInfo";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { ItemMgr } from "../src/module/item/ItemMgr";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import { isEscortWeek } from "../src/module/VQGuildEscort/rules";
import { type Car, VQGuildEscortMgr } from "../src/module/VQGuildEscort/VQGuildEscortMgr";
import { VQGuildEscortGoodsTbl } from "../src/tbl";
import { SECONDS_PER_WEEK } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { 222: 20 } };
const views = UINameConst;

/**
 * Builds fresh userBaseInfo copies at each call, so a scene can change them without touching the
 * member list. Before that list has come it gives an empty array, not an error.
 */
const people = () =>
  (VQGuildMgr.ins.guildAllMemberInfo ?? []).map((one) => Object.assign(new userBaseInfo(), one));

/** The goods are rows of `VQGuildEscortgoods`. */
function car(goods: number, owner: object, secondsLeft?: number, robbers = 0): Car {
  const now = ServerTime.serverTime;
  // Later sources win: the owner's fields go in first, then the car's own. The three robber lists
  // are cut to the same length, so entry 0 of each belongs together; two robbers is the most they
  // hold. car(5, DC.selfVo, 4210, 1) gets GUID "5-4210", an endTime 4210 seconds from now, one
  // user, item [0] and a time 900 seconds ago. Without secondsLeft, endTime is 0.
  return Object.assign(new cCarryingCarInfo(), owner, {
    ...{ GUID: `${goods}-${secondsLeft}`, cfgId: goods },
    endTime: secondsLeft === undefined ? 0 : now + secondsLeft,
    carryUserList: people().slice(0, robbers),
    carryItem: [0, 2].slice(0, robbers),
    carryTime: [now - 900, now - 300].slice(0, robbers),
  });
}

const opened = async (view: UIInfo, args?: unknown) => {
  FGUIManager.ins.createOrOpenPanel2(view, { args: args as never, isCloseOther: false });
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(900);
};

/**
 * Holds only while the yard is open, since the panel is asserted and not checked; inYard opens it
 * before the scene's own step runs.
 */
const yard = () => FGUIManager.ins.getActivePanel(views.VQGuildEscortView.uiName)!.ui;
const mgr = () => VQGuildEscortMgr.ins;

const inYard = (tab: number, then = async () => {}) =>
  inGame(async () => {
    // Without the members, people() would be empty and no mate would have a car on the road.
    await until(() => VQGuildMgr.ins.guildAllMemberInfo);
    // The clock stays where it is and the opening day goes back, one whole week at a time, until
    // the week counts as an escort week.
    while (!isEscortWeek(DC.selfVo.svrOpenTime, ServerTime.serverTime))
      DC.selfVo.svrOpenTime -= SECONDS_PER_WEEK;
    await opened(views.VQGuildEscortView, tab);
    // The first member is left out, and up to ten after him get a car.
    const others = people().slice(1, 11);
    // Written once the yard is open, over whatever the manager held. The mates' cars go through
    // goods 1 to 5 and then again, each with 300 seconds more than the one before: the eighth has
    // at = 7, so goods 3 and 3000 seconds left.
    Object.assign(mgr(), {
      ...{ freeRobNum: 3, selfCarArr: [car(2, DC.selfVo), car(5, DC.selfVo, 4210, 1)] },
      otherCarArr: others.map((owner, at) => car((at % 5) + 1, owner, 900 + at * 300)),
    });
    // Sent after the assignment, so that whoever listens finds the new cars in the manager.
    E.ins.event(EventName.VQ_GUILD_ESCORT_SELF_CARINFO);
    await play(1500);
    await then();
  }, MEMBER);

export const VQGuildEscortView = inYard(0);
export const escortRoad = inYard(1);

export const VQGuildEscortGetTip = inYard(1, async () => {
  tap(yard().m_other8);
  await play(900);
});

/** The goods are changed for the best that there are. */
export const VQGuildEscortCarInfoView = inYard(0, async () => {
  tap(yard().m_own0);
  await play(900);
  const best = VQGuildEscortGoodsTbl.getAllCfg().find(
    ({ quality }) => quality === VQGuildEscortGoodsTbl.maxQuality,
  );
  // Changes the car in place, the one with no end time, and passes that same object with the
  // event. The goods must be changed before the event goes out.
  mgr().selfCarArr[0].cfgId = best!.id;
  E.ins.event(EventName.VQ_GUILD_ESCORT_CAR_REFRESH, [mgr().selfCarArr[0]]);
  await film(8, 180);
});

export const VQGuildEscortInfoTip = inYard(0, async () => {
  const owner = new OtherDataGS2C().copydata(DC.selfVo);
  // This car is made for the tip alone and is in neither of the manager's lists; with two robbers
  // it fills both places.
  await opened(views.VQGuildEscortInfoTip, [car(5, DC.selfVo, 4210, 2), owner]);
});

export const VQGuildEscortNiceEvtTip = inYard(0, async () => {
  const inv = InventoryAddGS2C.with({
    currencyArr: [ItemMgr.getItemData("GOLD", 22).data],
    itemArr: [232, 501, 614].map((id) => ItemMgr.getItemData(id, 6).data),
  } as Partial<InventoryAddGS2C>);
  // Takes the second car that inYard set, the one with 4210 seconds left and one robber.
  await opened(views.VQGuildEscortNiceEvtTip, [mgr().selfCarArr[1], inv, 12]);
});

export const VQGuildEscortLogView = inYard(0, async () => {
  tapText("战报");
  await play(900);
  const [thief, victim] = people();
  const fight = { GUID: "1", cfgId: 5, time: ServerTime.serverTime - 700, meetId: 1 };
  const own = Object.assign(new userBaseInfo(), DC.selfVo);
  // The player is `user` in the first two fights, one won and one lost, and `carryUser` in the
  // third. The logs are set after the tab is tapped, and the event below then carries them.
  mgr().fightLogs = [
    { ...fight, user: own, carryUser: thief, win: true },
    { ...fight, user: own, carryUser: victim, win: false },
    { ...fight, user: victim, carryUser: own, win: true },
  ];
  E.ins.event(EventName.VQ_GUILD_ESCORT_FIGHTLOG, [mgr().fightLogs]);
  await play(600);
});
