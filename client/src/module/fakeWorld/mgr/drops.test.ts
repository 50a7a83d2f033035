/*
 * Checks, in a running main screen, how gains turn into loot that falls, flies to the hero and
 * vanishes, and which better pieces of equipment are offered to him. A test usually brings up the
 * screen, raises a gain by hand and then reads the live drop list or the recorded offers.
 * Recording has to begin before the gain, since earlier offers are not caught. Helpers wait on a
 * condition or play a span of time, while the flight and coin tests step the motion themselves.
 */
import { expect, test } from "vitest";
import { clock, stage, tapText } from "../../../../../engine";
import { grant } from "../../../../../server/players";
import { play, until } from "../../../../../testing/bench";
import { untilRest } from "../../../../../testing/exploring";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { zvCfg } from "../../../../cfg/zvCfg";
import { RewardSendType } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQEquipmentTbl } from "../../../tbl";
import type { VQTipsNewEquipData } from "../../Tips/records/items";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { objects, tricks } from "../scope";
import { DropMgr } from "./DropMgr";
import { DropSprinkleMgr } from "./DropSprinkleMgr";
import { FakePlaySLGMgr } from "./tricks/FakePlaySLGMgr";

const drops = () => DropMgr.ins.drops;

/**
 * Raises the client's event directly, without the server, so that each test picks the tag and the
 * contents itself.
 */
function receive(delta: object): void {
  E.ins.event(EventName.INVENTORY_ADD_GS2C, [new InventoryAddGS2C().copydata(delta)]);
}

/**
 * Of these entries only the five MONEY should fall: one such gain with a fitting tag makes one
 * drop, not three.
 */
const coins = (z7z8Str: string) => ({
  z7z8Str,
  currencyArr: [
    { key: "MONEY", val: 5 },
    { key: "POWER", val: -5 },
  ],
  adventureArr: [{ id: 1, num: 1 }], // an encounter is no loot
});

/** Two pieces for one place are in the bag: the poorest of the game, and the best that he may wear. */
async function withPieces() {
  const { player } = await startOnMainScreen();
  const [poor] = VQEquipmentTbl.rows;
  const best = VQEquipmentTbl.rows.findLast((row) => row.type === poor.type && row.grade === 3)!;
  const delta = grant(player, [
    [poor.id, 1],
    [best.id, 1],
  ]);
  delta.z7z8Str = "noPopSettlement";
  player.send(delta);
  await play();
  // The pieces come back in the order of the grant, the poor one first, provided that the bag
  // appends what is new.
  return DC.getBagData().equipArr.slice(-2);
}

/** A list that grows by the pieces of each comparison. */
function offers(): number[][] {
  const shown: number[][] = [];
  E.untyped.on(EventName.VQ_NEW_EQUIP_VIEW, null, ({ newEquips }: VQTipsNewEquipData) =>
    shown.push(newEquips.map(({ id }) => id)),
  );
  return shown;
}

test("the loot of a step falls, flies to the hero and is gone", async () => {
  await startOnMainScreen();
  tapText("探宝");
  // The drop itself is kept, because the list is expected to be empty later.
  const [drop] = await until(() => drops().length > 0 && drops());
  await until(() => drop.isFlying);
  await until(() => drops().length === 0);
});

test("gains with the tag fall at the fight's place once, and then before the hero", async () => {
  await startOnMainScreen();
  const { x, y } = objects().heroPos;
  // The fight's place is moved 500 away from the hero, so that the two places where loot can fall
  // are told apart.
  objects().lastBattlePos.setTo(x + 500, y);
  for (const tag of ["shop", "x_vq_drop_1", "vq_drop"]) receive(coins(tag));
  const [first, second, ...others] = drops();
  expect([first.pos.x, first.pos.y, others]).toEqual([x + 500, y + zvCfg.DROP_INIT_POINT_OFFY, []]);
  expect(second.pos.distance(x, y)).toBeLessThan(200);
  tricks().enterNormal();
  await untilRest();
  expect(drops().length).toBe(0);
});

test("loot of an exploration behind the guild's map does not fall there", async () => {
  await startOnMainScreen({ inGuild: true });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  receive(coins("vq_drop"));
  expect(drops().length).toBe(0);
});

// With steps of 0 s distance alone decides: at 20 the drop has arrived, at 21 it has not. The last
// case covers 900 in steps of 50 s, where a flight without a limit would overshoot.
test.each([
  { dx: 20, dt: 0, flies: false },
  { dx: 21, dt: 0, flies: true },
  { dx: 900, dt: 50, flies: false }, // however fast, it does not leap past him
])("a drop $dx away flies on after two steps of $dt s: $flies", async ({ dx, dt, flies }) => {
  await startOnMainScreen();
  const hero = objects().getFirstHeroObj()!;
  const point = { x: hero.x + dx, y: hero.y - (hero.data.skin?.height ?? 0) / 2 - 20 };
  DropMgr.ins.createDropByItemIdAndNum("MONEY", 1, point);
  const [drop] = drops();
  drop.startFlight();
  drop.flyToHero(dt);
  drop.flyToHero(dt);
  expect(drop.isFlying).toBe(flies);
});

test("a drop catches a hero who runs on, also on a slow phone", async () => {
  await startOnMainScreen();
  const hero = objects().getFirstHeroObj()!;
  DropMgr.ins.createDropByItemIdAndNum("MONEY", 1, { x: hero.x - 200, y: hero.y });
  const [drop] = drops();
  drop.startFlight();
  // Sixty frames of 1/30 s are two seconds, in which he runs 1800. Starting 200 behind, the drop
  // must average close to 1000 a second to reach him. Nothing is awaited in the loop, so no other
  // frame comes between.
  for (let frame = 0; frame < 60; frame++) {
    hero.setPos(hero.x + 30, hero.y);
    drop.flyToHero(1 / 30);
  }
  expect(drop.isFlying).toBe(false);
});

test("equipment to compare shows the better piece, but not one that has left the bag", async () => {
  const pieces = await withPieces();
  const { uiName } = UINameConst.VQTipsNewEquipView;
  const shown = offers();
  receive({ reward_send: RewardSendType.mibao, equipArr: pieces });
  await until(() => FGUIManager.ins.getPanel(uiName));
  E.ins.event(EventName.VQ_OPEN_EQUIP_COMPARE_VIEW);
  FGUIManager.ins.closePanel(uiName);
  await play(500);
  DC.selfVo.delEquipIns(pieces[1].id);
  E.ins.event(EventName.VQ_OPEN_EQUIP_COMPARE_VIEW);
  // One list may come of it all, with the better piece alone. Asking again once that piece is out
  // of the bag adds nothing, and this kind of gain leaves no drops.
  expect([shown, drops().length]).toEqual([[[pieces[1].id]], 0]);
});

test("a new find is offered before those that he has let pass", async () => {
  const [, best] = await withPieces();
  const shown = offers();
  // A copy of equal worth; its own id and place make it a second piece in the bag.
  const other = Object.assign(best.copyOne(), { id: best.id + 1, pos: best.pos + 1 });
  DC.getBagData().equipArr.push(other);
  for (const piece of [best, other]) {
    receive({ reward_send: RewardSendType.mibao, equipArr: [piece] });
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQTipsNewEquipView.uiName));
    await play(4000);
  }
  // The piece passed over before comes back in the second list, but behind the newcomer.
  expect(shown).toEqual([[best.id], [other.id, best.id]]);
});

test("in auto exploration a better piece lies until it has been put on, and then flies", async () => {
  const [, best] = await withPieces();
  // Paused before it is opened, so that its own steps add no loot to the list.
  VQAutoExploreMgr.ins.setPause(true, "test");
  VQAutoExploreMgr.ins.autoBtnState = true;
  VQAutoExploreMgr.ins.setOpen(true);
  receive({ z7z8Str: "vq_drop", equipArr: [best] });
  await play(950);
  expect(drops().map(({ isFlying }) => isFlying)).toEqual([false]);
  await play(1200);
  // After 2150 ms in all the piece is gone from the ground and also from the bag, since it is now
  // worn.
  expect([drops().length, !!DC.getBagData().getEquip(best.id)]).toEqual([0, false]);
});

test.each([
  { from: "the step after which auto exploration stops", z7z8Str: "vq_drop", isAuto: true },
  { from: "a pot that bursts", reward_send: RewardSendType.dabao, isAuto: false },
])("a better piece from $from is offered", async ({ isAuto, from: _, ...delta }) => {
  const [, best] = await withPieces();
  VQAutoExploreMgr.ins.setPause(true, "test");
  VQAutoExploreMgr.ins.autoBtnState = isAuto;
  VQAutoExploreMgr.ins.setOpen(isAuto);
  receive({ ...delta, equipArr: [best] });
  await play(500);
  // In the first case this switch from on to off is what lets the waiting piece be offered; in the
  // second it was off already.
  VQAutoExploreMgr.ins.setOpen(false);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQTipsNewEquipView.uiName));
});

test("a better piece from a burst is offered also when another burst follows at once", async () => {
  const [poor, best] = await withPieces();
  const shown = offers();
  // Both gains arrive without a pause, the poor piece last: it must neither displace the waiting
  // one nor bring a second list.
  for (const piece of [best, poor])
    receive({ reward_send: RewardSendType.dabao, equipArr: [piece] });
  await until(() => shown.length > 0);
  expect(shown).toEqual([[best.id]]);
});

test("coins bounce at most five times, rest on the floor line and fade within their four seconds", async () => {
  await startOnMainScreen();
  // Taken once and read to the end, so the manager must empty this same array and not replace it.
  const { items } = DropSprinkleMgr.ins;
  DropSprinkleMgr.ins.createCoins(100, stage.height - 300);
  const frames = (count: number) => Array.from({ length: count }, () => clock.tick());
  frames(240);
  // The set folds equal coins into one text, so a single coin that differs adds an entry and fails
  // the comparison.
  const rest = new Set(
    items.map((coin) => `${coin.y} ${coin.isOnFloor} ${coin.bounces <= 5} ${coin.ui.alpha < 0.2}`),
  );
  expect([items.length, ...rest]).toEqual([15, `${stage.height - 50 - 32} true true true`]);
  frames(11);
  expect(items).toEqual([]);
});
