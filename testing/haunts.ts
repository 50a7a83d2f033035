/** Features that random taps from the main screen seldom get deep into. Each has a player who can do all there. */
import { eCmdType } from "../client/message/commands";
import { ExploreSubLineFinishC2GS } from "../client/message/game/ExploreMapMsg";
import { InventoryAddGS2C } from "../client/message/game/Inventory";
import { DC } from "../client/src/manager/DataCenter";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FakePlaySLGMgr } from "../client/src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { RechargeMgr } from "../client/src/manager/RechargeMgr";
import { JumpView } from "../client/src/module/jump/JumpView";
import { VQBigWorldMapMgr } from "../client/src/module/VQBigWorld/VQBigWorldMapMgr";
import { openEvent } from "../client/src/module/VQDifeng/view/eventLook";
import { setAutoFight } from "../client/src/module/VQExploreSquare/autoFight";
import { nextAuction } from "../client/src/module/VQGambleStoneAuction/rules/bids";
import { VQGuildSLGDataMgr } from "../client/src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { HQPage } from "../client/src/module/VQHQ/VQHQCtrl";
import { PetMgr } from "../client/src/module/VQPet/PetMgr";
import { freshTalent, TRANSFER_LEVEL } from "../client/src/module/VQPetTalent/rules";
import { PetDescTab } from "../client/src/module/VQPetDesc/PetDescTab";
import { secondsUntilVault, vaultDay } from "../client/src/module/VQQinLing/rules";
import { VQDifengEventTbl, VQPetTbl } from "../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../client/src/utils/calendar";
import { yardOf } from "../server/features/gambleStone/auction";
import { handOver } from "../server/features/gambleStone/auctionRecords";
import { play } from "./bench";
import type { StartOptions } from "./startGame";

/**
 * An entry is at the same time the options for starting the game, so stock, pets, prepare and the
 * like stand beside its doors. enterHaunt reads the doors alone.
 */
export interface Haunt extends StartOptions {
  /** The ways in, by turns: a target of jumps, a view's name, or a call. */
  doors: (number | string | (() => unknown))[];
}

const [FOX, WOLF, SCORPION] = [10304, 10153, 20203];
const CRACK_EVENTS = [1, 2, 3, 6, 7, 9]; // one of each kind
const DIGS = 80; // deep enough for events of every kind
const SIDE_LINES = [107, 109, 110, 115, 117, 103, 121]; // one of each kind

/**
 * Built when the module loads. The calls to pet, sideLine and onMap run right then, which works
 * because function declarations are hoisted, and they merely return a door to be opened later.
 */
export const HAUNTS: Record<string, Haunt> = {
  trial: {
    doors: [1268, "VQQinLingPreBossView"],
    // The trial's first day: its vault is still closed.
    prepare(_, server) {
      // Seconds from now until the vault opens. Going back vaultDay() - 1 days from there reaches
      // the first day, and the extra hour goes a little way into it. With a wait of 6 days and a
      // vaultDay() of 5, the clock moves 2 days and an hour. The 1 keeps the move positive if that
      // moment is already past.
      const wait = secondsUntilVault(server.openedAt, server.now);
      server.moveClock(Math.max(1, wait - (vaultDay() - 1) * SECONDS_PER_DAY + SECONDS_PER_HOUR));
    },
  },
  vault: {
    doors: [1268, "VQQinLingBaoKuMainView"],
    // One second past the opening, so that no comparison falls on the exact moment.
    prepare: (_, server) => server.moveClock(secondsUntilVault(server.openedAt, server.now) + 1),
  },
  cracks: {
    doors: [1257, ...CRACK_EVENTS.map((id) => () => openEvent(VQDifengEventTbl.getCfg(id)!))],
    stock: { 214: 500, 412: 50, 112: 50 },
    prepare(player, server) {
      // The digs are commands given straight to the server, so they need no screen and no taps.
      for (let dig = 0; dig < DIGS; dig++) server.act(player, eCmdType.waNew, [1]);
    },
  },
  souls: {
    doors: [HQPage.Lamp, HQPage.Plates, HQPage.Summon].map(
      (page) => () => E.ins.event(EventName.VQ_HQ_MAIN_OPEN_CLOSE, [true, page]),
    ),
    soulLamps: [[5201, 8]],
    stock: { 641: 900, 642: 300, 203: 500, 5701: 300, 5705: 300, 236: 900 },
  },
  pets: {
    doors: [
      pet(WOLF, PetDescTab.Talent),
      pet(FOX, PetDescTab.Equip),
      pet(SCORPION, PetDescTab.Conflate),
      1215,
    ],
    pets: [WOLF, 10104, 10104, 10104, 10104, 10104, 10204, 30304, 10107, 20102, 20102, 20302],
    petEquip: [503340, 503550, 503660, 501310, 501310, 502451],
    stock: { 504: 9000, 505: 900 },
    // One talent is about to choose its way.
    prepare({ data }) {
      // Goes into the talent's inv below as 180 of item 504.
      const paid = new InventoryAddGS2C().addItem(504, 180);
      const talent = freshTalent(VQPetTbl.getCfg(WOLF)!);
      // The front talent stands right at TRANSFER_LEVEL. It belongs to the wolf, whose Talent tab
      // is the first door of this haunt.
      Object.assign(talent, { frontTalentLv: TRANSFER_LEVEL, inv: [paid] });
      data.userPetTaletData.petTalenArr.push(talent);
    },
  },
  beast: { doors: [1216], beastStage: 2, stock: { 506: 300, 507: 300, 508: 300, 510: 900 } },
  stones: {
    doors: ["VQGambleStoneAuctionMainView", 1237],
    prepare(player, server) {
      // The clock moves by a difference, not to a time: with now at 1000 and the opening at 4000,
      // it moves 3000 + 3600 = 6600 seconds, to an hour after the opening. This comes before the
      // yard is read, so that its stones are those of the moved clock.
      const opening = nextAuction(server.openedAt, server.now);
      server.moveClock(opening + SECONDS_PER_HOUR - server.now);
      // Up to three stones go to the player; a yard with fewer gives what it has.
      for (const { whole } of yardOf(server).stones.slice(0, 3)) handOver(player, whole);
    },
  },
  weapons: { doors: [1219], weapons: [3004, 3005, 3006, 3007, 3008, 3011, 3014, 3018, 3021] },
  lingbao: { doors: [1220], lingbao: [5001, 5004, 5002, 5003, 5005, 5007, 5008, 5009, 5010, 5011] },
  cabinet: { doors: [1221, 1352, 1330] },
  guildMap: {
    doors: [
      onMap(() => map().events.find(({ isDie }) => !isDie)),
      onMap(() => Object.values(map()._radarEventMap)[0]),
      onMap(() => map().selfCampData),
      onMap(() =>
        Object.values(map()._unionCampsiteDataMap[map().curGuildId] ?? {}).find(
          ({ username }) => username !== DC.selfVo.username,
        ),
      ),
    ],
  },
  guildModes: { doors: [1269, 1261, 1260, 1259, 1262] },
  guildLeader: { doors: [1232, 1270, 1264, 1265, 1267], inGuild: false, guildLevel: 20 },
  partners: { doors: [1218, 1217, 1346, 1318] },
  growth: { doors: [1273, 1224, 1271, 1213, 1223] },
  teams: { doors: [1279, 1241, 1280, 1240] },
  sideModes: { doors: [1255, 1256, 1276, 1277, 1253] },
  lands: {
    doors: [...SIDE_LINES.map(sideLine), () => lands().evtGoGoGo(114, false)],
    // They lead to that dungeon.
    prepare(player, server) {
      // Finished on the server before any door is tried, so the last door, event 114, finds both
      // lines done.
      for (const subLineId of [102, 111])
        server.act(player, ExploreSubLineFinishC2GS.with({ subLineId }));
    },
  },
  square: {
    doors: [() => {}, () => setAutoFight(true), "VQMapJumpView", "VQTreasureBattleView"],
    chapter: 10,
    pointsCleared: 60,
    stock: { POWER: 5000 },
  },
  runs: { doors: [1243, 1246, 1245, 1242, 1244] },
  trade: { doors: [1337, 1363, 1332, 1229, 1334] },
  counter: {
    doors: [
      ...["VQRechargeView", "VQFirstRechargeView", "VQMonthCardView", "VQWeekCardView"],
      ...["VQGrowthFundView", "VQPetFundView", "VQEndlessGiftView", "VQBattlePassView"],
      "VQAdvertView",
    ],
    stock: { 2624: 20 },
  },
  stalls: {
    doors: [
      () => RechargeMgr.ins.openCycleShopView(),
      () => RechargeMgr.ins.openDailyShopView(),
      ...["VQHuoShopMainView", "VQRedeemShopView", "VQTurntableView", "VQBonusVoucherMainView"],
      ...["VQGachaAntiqueView", "VQTreasureLotteryMainView", "VQGachaView"],
    ],
    stock: { 130: 200, 201: 500, 202: 500 },
  },
};

/**
 * Both look up the manager at each call instead of keeping it. They are constants declared after
 * HAUNTS, so its entries may use them only inside functions: called while the table is being
 * built, they would throw.
 */
const map = () => VQGuildSLGDataMgr.ins;
const lands = () => VQBigWorldMapMgr.ins;

/** To its point on the map, where its tip opens. */
function sideLine(id: number) {
  // The manager is looked up when the door is opened, not when the table is built.
  return () => lands().goMapByEvtId(id);
}

/** Before something on the guild's map, whose tip opens. */
function onMap(find: () => { point: number } | null | undefined) {
  return async () => {
    JumpView.jump(1258);
    const world = FakePlaySLGMgr.ins;
    // Waits for the world to run, at most 50 steps of 100 ms, so five seconds of play.
    for (let wait = 0; !world.running && wait < 50; wait++) await play(100, 100);
    // The search runs only in a running world, since it reads the map's data. If the world never
    // started or nothing matches, the door ends quietly with the map open and no tip.
    const found = world.running && find();
    if (!found) return;
    // The move is not awaited; the fixed 1500 ms of play below give it time to arrive before the
    // tap.
    void world.changeMapPosByPoint(found.point);
    await play(1500, 100);
    // Asked again because the world may have stopped during the wait.
    if (world.running) world.onClickMap(found.point);
  };
}

function pet(cfgId: number, tab: PetDescTab) {
  return () => {
    const pets = PetMgr.getAllPets();
    // Without a pet of this kind the first one is shown, so the tab still opens. A player with no
    // pets at all would make own undefined and the next line throw.
    const own = pets.find((one) => one.cfgId === cfgId) ?? pets[0];
    PetMgr.openPetDescView(own.id, tab, pets);
  };
}

export async function enterHaunt({ doors }: Haunt, turn: number): Promise<void> {
  // The turn may grow without limit: with 4 doors, turn 6 opens the one at index 2. An empty list
  // of doors would give undefined, and the call at the end would throw.
  const door = doors[turn % doors.length];
  if (typeof door === "number") JumpView.jump(door);
  else if (typeof door === "string") JumpView.openNamed(door);
  else await door();
}
