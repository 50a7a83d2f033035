/*
 * Plays the labyrinth on the bench: steering, a screen that fails to load, traps, whole floors,
 * and how deep simulated runs get. Three of the tests begin with `start`, which enters floor 1 and
 * returns a live list of what the client tells the server; `stepTo` then brings the hero up to one
 * object after another. The last test builds no world: it works runs out from the tables, on the
 * same stats manager that the played floors use.
 */
import { expect, test, vi } from "vitest";
import { Chance, chance, stage, textsOnScreen } from "../../../../../../engine";
import { makeRooms } from "../../../../../../server/features/rogue/floors";
import { loadTables } from "../../../../../../tables";
import { freshStart, play, until } from "../../../../../../testing/bench";
import { untilRest } from "../../../../../../testing/exploring";
import { startOnMainScreen } from "../../../../../../testing/mainScreen";
import { enterFloor, showJoystick } from "../../../../../../testing/playModes";
import { RogueTargetKind, StatType } from "../../../../../message/enums";
import * as msg from "../../../../../message/vq/VQRogueMsg";
import { DC, GSMIns } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../../../manager/FGUI";
import {
  VQMonsterGroupTbl,
  VQRogueBoonTbl,
  VQRogueChapterTbl,
  VQRogueMonsterPoolTbl,
  VQRogueRecoverTbl,
  VQRogueRoomRecordTbl,
} from "../../../../tbl";
import { boonsAt } from "../../../VQRogue/rules";
import { objects, tricks, worldMgr } from "../../scope";
import { heroOfRun } from "../../script/fight/rogueFights";
import { attributeRounds, monsterFighter } from "../../script/fight/rounds";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { WorldObjectData } from "../../worldObject/WorldObjectData";
import { FakeJoyStickMgr, ROGUE_POS } from "../FakeJoyStickMgr";
import { FakeRogueMgr } from "../FakeRogueMgr";
import { FakeRogueObjStatMgr } from "../FakeRogueObjStatMgr";

const LONG_MS = 900_000;
const hero = () => objects().getFirstHeroObj()!;
const stats = () => FakeRogueObjStatMgr.ins;
const all = (key: keyof WorldObjectData) =>
  [...objects().worldObjects].filter(({ data }) => data[key]);

async function enter(floor: number): Promise<void> {
  enterFloor(floor);
  const { VQRogueBattleView, VQExploreLoadingView } = UINameConst;
  const orderOf = ({ uiName }: UIInfo) => FGUIManager.ins.getActivePanel(uiName)?.winShell?.order;
  await until(() => orderOf(VQRogueBattleView));
  // Nobody sees the stick before the floor.
  expect(orderOf(VQExploreLoadingView)).toBeGreaterThan(orderOf(VQRogueBattleView)!);
  FGUIManager.ins.closePanel(VQRogueBattleView.uiName);
  await untilRest();
}

async function openView(view: UIInfo): Promise<void> {
  FGUIManager.ins.createOrOpenPanel2(view);
  await until(() => FGUIManager.ins.topPageName === view.uiName);
}

/**
 * The list returned is the one the spy goes on filling, so a test reads it later and empties it in
 * place.
 */
async function start() {
  const { player } = await startOnMainScreen();
  await untilRest();
  const told: unknown[] = [];
  // Bound before the spy takes its place, since the spy passes each message on through it and
  // would otherwise call itself.
  const send = GSMIns.sendServer.bind(GSMIns);
  // The floors are made up here: the server holds no such run, and refuses all but its end.
  vi.spyOn(GSMIns, "sendServer").mockImplementation((message) => {
    if (message instanceof msg.VQ_RogueKillMonster_Msg) told.push(message.type);
    if (message instanceof msg.VQ_RogueBoon_Msg) told.push("boon");
    if (message instanceof msg.VQ_RogueNext_Msg) told.push("next");
    if (message instanceof msg.VQ_RogueEnd_Msg)
      Object.assign(player.data.vq_rogueData, { isEnd: false, curRogueChapterId: 1 });
    return send(message);
  });
  await enter(1);
  return told;
}

async function stepTo({ x, y }: WorldObject): Promise<void> {
  hero().setPos(x, y + 20);
  // A fight lowers the flag only once the meeting has begun; without this pause the wait below
  // could end too early.
  await play(50);
  await until(() => objects()._isStepFinish);
}

test("one finger steers the hero, and the floor is taken up where he was stored", async () => {
  await start();
  const joystick = showJoystick();
  const { x, y } = joystick.localToGlobal(160, 160);
  const stopped = vi.fn<() => void>();
  FakeJoyStickMgr.outStopCB = stopped;
  const from = { x: hero().x, y: hero().y };
  await play(2100);
  expect(DC.getCustomData(...ROGUE_POS)).toBeUndefined();

  // Finger 1 pulls right and up, as y grows downwards; finger 2 comes and goes on the left, and
  // must neither turn the hero nor count as a stop.
  stage.input.press(x + 81, y - 47, 1);
  stage.input.press(x - 80, y, 2);
  stage.input.release(x - 80, y, 2);
  await play(150);
  expect([hero().x > from.x + 50, hero().y < from.y, stopped.mock.calls.length]).toEqual([
    true,
    true,
    0,
  ]);
  stage.input.release(x, y, 1);
  const to = { x: Math.round(hero().x), y: Math.round(hero().y) };
  await play(2100);
  expect([DC.getCustomData(...ROGUE_POS), stopped.mock.calls.length]).toEqual([to, 1]);

  FakeJoyStickMgr.clear();
  joystick.dispose();
  hero().setPos(to.x + 100, to.y); // he leaves before the next time is due
  tricks().enterNormal();
  await untilRest();
  expect([FakeRogueMgr.ins.mapArea, FakeJoyStickMgr.joyObj]).toEqual([[], undefined]);
  await enter(1);
  expect([hero().x, hero().y, FakeRogueMgr.ins.mapArea.length]).toEqual([to.x + 100, to.y, 5]);
});

test("a labyrinth whose screen cannot be fetched leads back to the chapter", async () => {
  await startOnMainScreen();
  await untilRest();
  const screen = UINameConst.VQRogueBattleView;
  // Loading the screen fails here, which leads to the panel's `openErrorBack` and from there to
  // `enterNormal`.
  vi.spyOn(screen as Required<typeof screen>, "view").mockRejectedValue(new Error("no network"));
  vi.spyOn(console, "error").mockImplementation(() => {});
  enterFloor(1);
  expect(tricks().isInRogue()).toBe(true);
  await until(() => !tricks().isInRogue());
  await untilRest();
});

test("a trap hits once a period in the first half of its cycle, and can end the run", async () => {
  await start();
  await openView(UINameConst.VQRogueBattleView);
  const [trap] = all("rogueTrap");
  hero().setPos(trap.x, trap.y);
  // Waiting for idle3 first makes the next idle1 the start of a fresh cycle, with hp read before
  // its first hit.
  await until(() => trap.messages.action === "idle3");
  const { hp } = stats().heroPower;
  await until(() => trap.messages.action === "idle1");
  await play(50);
  expect(stats().heroPower.hp).toBe(hp - 40);
  // The first hit fell within 50 ms. After 1350 ms the trap still spares him, by 1650 ms it has
  // hit again: 40 and 40 make 80.
  await play(1300);
  expect(stats().heroPower.hp).toBe(hp - 40);
  await play(300);
  expect(stats().heroPower.hp).toBe(hp - 80);

  // Nobody steers him while his player is on the phone, without a line, or at a window.
  stage.pageVisible = false;
  await play(120_000, 1000);
  stage.pageVisible = true;
  GSMIns.isCatchingUp = true;
  await play(15_000);
  GSMIns.isCatchingUp = false;
  expect(stats().heroPower.hp).toBe(hp - 80);
  await openView(UINameConst.VQRogueBoonListView);
  // Read anew, as the trap may have hit while the window was opening.
  const { hp: left } = stats().heroPower;
  await play(15_000);
  expect(stats().heroPower.hp).toBe(left);
  FGUIManager.ins.closePanel(UINameConst.VQRogueBoonListView.uiName);
  await until(() => stats().heroPower.hp < left);

  // Leaves him exactly 1 hp: with 300, 1 - 300 = -299 is added. The next hit of 40 is his last.
  stats().modHeroHp(1 - stats().heroPower.hp);
  await until(() => FGUIManager.ins.topPageName.startsWith("VQFightSettlement"));
  expect(tricks().isInRogue()).toBe(false);
});

test(
  "a floor of each land is cleared from its first door to the way down",
  async () => {
    const told = await start();
    const [door] = all("rogueBlock");
    await stepTo(door);
    expect([door.data.rogueBlock?.disable, textsOnScreen()]).toEqual([
      undefined,
      expect.arrayContaining(["屋里还有住户，门不肯开"]),
    ]);

    E.ins.on(EventName.VQ_ROGUE_BOON_OFFERED, null, (_, pick) => pick(0));
    worldMgr().setTimeScale(20);
    // Adds boons 7, 14, 21, 7 and so on, 300 of each: the counts below hold only if the hero wins
    // every fight.
    for (let boon = 0; boon < 900; boon++) stats().addBoon(7 + (boon % 3) * 7);
    stats().addBoon(28);
    for (const floor of [1, 5, 9, 13, 17]) {
      if (floor > 1) await enter(floor);
      const [port] = all("roguePort");
      const things = all("interactive").filter((one) => one !== port);
      const monsters = all("fakeRogueBattleCmd").length;
      // Doors give 1 and all else 0, so they come last, when the monsters that keep guarded ones
      // shut are beaten.
      for (const object of things.sort((a, b) => +!!a.data.rogueBlock - +!!b.data.rogueBlock))
        if (object.data.isAliveInRogue) {
          stats().modHeroHp(-1); // what heals is left by whoever is well
          await stepTo(object);
        }
      await stepTo(port);
      await until(() => told.at(-1) === "next");
      const count = (what: unknown) => told.filter((one) => one === what).length;
      // The keeper once more at the way down, as this server has refused the word of him.
      expect([RogueTargetKind.Monster, RogueTargetKind.Boss, "boon"].map(count)).toEqual([
        monsters,
        2,
        7,
      ]);
      expect(all("rogueBlock").filter(({ data }) => !data.rogueBlock?.disable)).toEqual([]);
      told.length = 0;
    }

    const attack = stats().getAttrCurValue(StatType.ATK);
    // Entering the same floor again must neither bring back beaten monsters nor change the attack
    // gained from boons.
    await enter(17);
    expect([all("fakeRogueBattleCmd"), stats().getAttrCurValue(StatType.ATK)]).toEqual([
      [],
      attack,
    ]);
  },
  LONG_MS,
);

/** The floor on which a run ends that meets all there is; blessings are chosen with some sense. */
function depthOf(seed: number): number {
  // Rooms are drawn from a generator of their own, and the shared one is seeded too, so that a run
  // can be repeated from its seed.
  const drawn = new Chance().seed(seed);
  chance.seed(seed);
  // The stats are shared by all runs; without this the boons of the last seed would carry over.
  stats().forgetRun();
  // Below half hp healing comes first: at 40 of 100 HEAL beats ATK, while at 60 of 100 ATK, HP and
  // DEF go before it. If no wish is met, the first boon offered is taken.
  const choose = (boons: number[]) => {
    const { hp, hpMax } = stats().heroPower;
    const wishes = [hp < hpMax / 2 ? "HEAL" : "ATK", "ATK", "HP", "DEF"];
    const found = wishes.map((wish) => boons.find((id) => VQRogueBoonTbl.getCfg(id)?.att === wish));
    return found.find(Boolean) ?? boons[0];
  };
  const wins = (groupId: number) => {
    const { monster, monsterLevel, attAdj } = VQMonsterGroupTbl.getCfg(groupId)!;
    const foe = monsterFighter(monster.find(Boolean)!, monsterLevel, attAdj);
    const rounds = attributeRounds(heroOfRun(), foe);
    // The foe's damage is taken off at once and lasts into the next fight. Whoever strikes in the
    // last round has won.
    for (const { byHero, info } of rounds) if (!byHero) stats().modHeroHp(-info.damage);
    return rounds.at(-1)!.byHero;
  };
  for (const floor of VQRogueChapterTbl.rows) {
    stats().enterFloor(floor.id);
    const { monsterGroup, bossGroup } = VQRogueMonsterPoolTbl.getCfg(floor.monsterPool)!;
    // All rooms are gone through before the first fight, so the floor's boons are already in hand
    // when the foes come; the boss follows last.
    const foes = makeRooms(drawn, floor).flatMap((room, at) => {
      const { monsterPoint, rougeRecover } = VQRogueRoomRecordTbl.getCfg(room.roomId)!;
      for (let lamp = 0; lamp < room.isBoonRecord.length; lamp++)
        stats().addBoon(choose(boonsAt(room, lamp)));
      for (const id of rougeRecover) stats().addBoon(VQRogueRecoverTbl.getCfg(id)!.boonId);
      // The list is doubled so that a late start does not run out: with groups a, b, c, d, room 3
      // and two points take d and a.
      return monsterGroup.concat(monsterGroup).slice(at % 4, (at % 4) + monsterPoint);
    });
    if (![...foes, bossGroup].every(wins)) return floor.id;
  }
  return Infinity;
}

test("whoever chooses well in the labyrinth sees its last floor, though not in every run", async () => {
  await loadTables();
  freshStart();
  // Seeds 0 to 23, one after another since they share the stats; Infinity marks a run that beat
  // every floor.
  const depths = Array.from({ length: 24 }, (_, seed) => depthOf(seed));
  const seen = depths.filter((depth) => depth === Infinity).length;
  expect([seen > 0, seen < depths.length], `${depths}`).toEqual([true, true]);
});
