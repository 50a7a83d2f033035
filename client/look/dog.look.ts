/*
 * Stages the dog's home, the panels reached from it and a visit to someone else's. atHome jumps to
 * the home, waits for its panel and hands the view to a script. A script either taps the view's
 * buttons or writes straight into the partner record in DC.selfVo to show a state the server has
 * not produced. Such writes stay in the client, and where the view does not pick them up by itself
 * the script calls its refresh. An answer from the server may overwrite them.
 */
import { tap, tapText } from "../../engine";
import { partnerDataBase } from "../message/vq/friendData";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { moveServerClock } from "../src/debug/serverClock";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQDogHouseCtrl } from "../src/module/VQDogHouse/VQDogHouseCtrl";
import type { VQDogHouseView as Home } from "../src/module/VQDogHouse/VQDogHouseView";
import { VQDogState } from "../src/module/VQDogHouse/VQDogTypes";
import { VQPartnerInteractDiaryTbl } from "../src/tbl";
import { SECONDS_PER_DAY } from "../src/utils/calendar";
import { film, type GameOptions, inGame, play, until } from "./scene";

const GROWN: GameOptions = {
  cLv: 13,
  chapter: 22,
  stock: {
    701: 40,
    702: 6,
    703: 2,
    704: 5,
    705: 2,
    706: 3,
    712: 1,
    713: 1,
    719: 1,
    724: 1,
    130: 25,
    731: 1,
  },
};

/**
 * The script's result is awaited whatever it is, so a plain function and an async one both work.
 * GROWN applies unless a scene passes options of its own.
 */
const atHome = (script: (home: Home) => unknown, options = GROWN) =>
  inGame(async () => {
    JumpView.jump(1217);
    const home = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQDogHouseView.uiName),
    );
    await play(500);
    await script(home);
  }, options);

const dogRow = () => VQDogHouseCtrl.ins.dataMgr;

/** A home with much in it, whatever the server knows. */
function furnish(home: Home): void {
  DC.selfVo.vq_partner.hfArr = [0, 13, 22, 31, 41, 51, 61, 71, 81, 91];
  // Changing the record does not redraw the home, so refresh has to follow the write. The bracket
  // form lets the call through where TypeScript would refuse a private member.
  home["refresh"]();
}

export const VQDogHouseView = atHome(() => {});
export const dogFurnished = atHome((home) => furnish(home));
export const dogLife = atHome(async (home) => {
  furnish(home);
  await film(12, 1100, { x: 0, y: 300, width: 1080, height: 900 });
});
export const dogTouched = atHome((home) => home.ui.m_house.tapped());
export const dogOrnaments = atHome((home) => {
  DC.selfVo.vq_partner.fCfgIdDic = { 1: 2, 2: 3 };
  DC.selfVo.vq_partner.sNum = 90;
  home["refresh"]();
});
export const dogBath = atHome(async (home) => {
  furnish(home);
  home.ui.m_house._onBubble();
  // The bubble only starts the change. Drawing the dog before the state machine has reached
  // Interact would show the state he was in before.
  await until(() => home.ui.m_house.fsm.getCurrentState() === VQDogState.Interact);
  home["showDog"]();
  await film(6, 400);
});
export const dogDead = atHome(async () => {
  // The answer to what his home has asked for may still bring the server's healthy dog.
  do {
    // The record is looked up anew in each round, so the values land in the current object even if
    // an answer has replaced it. The loop ends once dieTime is still set after a full wait.
    Object.assign(DC.selfVo.vq_partner, { dieTime: 1, haTime: 0 });
    await play(3500);
  } while (!DC.selfVo.vq_partner.dieTime);
});
export const dogIll = atHome(async () => {
  DC.selfVo.vq_partner.giTime = 1;
  await play(1800);
});
export const VQDogFeedView = atHome(async (home) => {
  tap(home.ui.m_btn_feed);
  await play(500);
});
export const dogFed = atHome(async (home) => {
  tap(home.ui.m_btn_feed);
  // Both panels have an m_btn_feed: the one at home opens the feeding panel, and the one tapped
  // below does the feeding. Hence the wait for the second panel.
  const feed = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDogFeedView.uiName));
  await play(500);
  tap(feed.ui.m_btn_feed);
  await film(8, 200);
});
export const VQDogFurnitureView = atHome(async (home) => {
  // Set before the furniture panel opens, so that the panel is built with the higher level.
  dogRow().vq_partner.iLv = 3; // so close that he takes better pieces
  tap(home.ui.m_furnitureBtn);
  await play(900);
  tapText("桌子");
});
export const VQDogFeedTipView = atHome((home) => tap(home.ui.m_satiety));
export const VQDogFriendshipTipView = atHome((home) => tap(home.ui.m_friendship));
export const VQDogDiaryTipView = atHome(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogDiaryTipView, {
    args: [0, VQPartnerInteractDiaryTbl.getCfg(dogRow().vq_partner.diaryArr?.[0] ?? 1)!],
  }),
);
export const VQDogTurntableView = atHome((home) => home.ui.m_house.m_turntable.fireClick());
export const dogTurntableTurns = atHome(async (home) => {
  home.ui.m_house.m_turntable.fireClick();
  const wheel = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQDogTurntableView.uiName),
  );
  await play(500);
  tap(wheel.ui.m_btn_ten);
  await film(8, 700);
});
export const VQDogTurntableLotteryView = atHome(async () => {
  // The prize message is put together here, three each of seven items, so the panel shows a full
  // result without a draw having taken place.
  const inv = new InventoryAddGS2C();
  for (const id of [701, 702, 703, 704, 706, 712, 722]) inv.addItem(id, 3);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogTurntableLotteryView, { args: [inv] });
  await play(1500);
});
const visits = (home: Home) => tap(home.ui.m_btn_visit);
export const VQDogVisitListView = atHome(visits, { ...GROWN, friends: 6 });
/**
 * The same script as above without the friends option, for the list with nobody in it.
 */
export const dogVisitsNone = atHome(visits);
export const VQDogShareView = atHome((home) => tap(home.ui.m_btn_share));
export const VQDogVisitorsView = atHome((home) => tap(home.ui.m_btn_like));
export const dogVisitors = atHome(
  async (home) => {
    // Three days have to pass on the server's clock so that the friends have come by before the
    // visitors are opened.
    await moveServerClock(3 * SECONDS_PER_DAY);
    await play(2500); // so much kindness brings him closer, which pays
    // The reward panel would otherwise lie over the home while the visitors' list opens.
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    tap(home.ui.m_btn_like);
  },
  { ...GROWN, friends: 6 },
);
export const VQDogOrnamentView = atHome((home) => tap(home.ui.m_ornamentBtn));
/**
 * The stock given here replaces the one in GROWN as a whole; the spread does not merge nested
 * objects. The player keeps the level and chapter but owns only the 90 WBB.
 */
export const VQDogShopView = atHome((home) => tap(home.ui.m_btn_shop), {
  ...GROWN,
  stock: { WBB: 90 },
});
export const VQDogCompendiumView = atHome((home) => {
  // The record is filled before the click, so the compendium finds these entries when it opens.
  DC.selfVo.vq_partner.dEndArr = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
  DC.selfVo.vq_partner.dcArr = ["1", "2", "3"];
  home.ui.m_house.m_compendiumBtn.fireClick();
});
export const VQDogHouseVisitView = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogHouseVisitView, {
    args: {
      vq_partner: Object.assign(new partnerDataBase(), {
        isOpenInteract: true,
        sNum: 60,
        moodNum: 70,
        nuveNum: 128,
        hfArr: [0, 12, 21, 31, 41, 51],
      }),
      type: 1,
      fedAt: 0,
      username: "100002",
      nickname: "青灯客",
      isSelf: false,
    },
  });
  await play(1500);
}, GROWN);
