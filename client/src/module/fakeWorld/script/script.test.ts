/*
 * Checks the script commands from two sides. The first tests call the readers and the plain
 * arithmetic of areas, stations and blows directly, without a scene. The rest start on the main
 * screen, put objects beside the hero, run their steps and look at what the world, the views and
 * the events show afterwards. A step that waits settles only while frames are played, so most runs
 * go through helpers that do both at once, and a run that must be seen waiting is started without
 * an await.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import {
  canTap,
  chance,
  liveCounts,
  runCallback,
  tapText,
  textsOnScreen,
} from "../../../../../engine";
import { play, until } from "../../../../../testing/bench";
import { untilRest } from "../../../../../testing/exploring";
import { fightUntil, openSettlement } from "../../../../../testing/fights";
import { heard } from "../../../../../testing/heard";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { ExploreType, PopupType, VQModelGuideType } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import type { UIData } from "../../../manager/FGUI/UIData";
import { VQBossWantedTbl, VQRoomTbl } from "../../../tbl";
import { Utils } from "../../../utils/Utils";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { VqMouldGuildMgr } from "../../VQNoviceGuide/VqMouldGuildMgr";
import { FakeTricksTypeEm, ProsheticsCmdTypeEm, WorldObjectDirEm } from "../FakeWorldDefines";
import type { TiledObject } from "../map/tiledMap";
import { HolyBattle } from "../mgr/FakeHolyBattleMgr";
import { FakeRogueObjStatMgr } from "../mgr/FakeRogueObjStatMgr";
import { objects, tricks, world, worldMgr } from "../scope";
import { monsterSkin } from "../worldObject/monsterSkin";
import type { WorldObjectData } from "../worldObject/WorldObjectData";
import { addMonster } from "./fight/monsters";
import { attributeRounds, fixedRounds, getDamage } from "./fight/rounds";
import { readers } from "./readers";
import { getAreaDataByType } from "./readers/sceneryReaders";
import { lastStationOf, pointOfStation } from "./roomPoints";
import { runSteps } from "./runSteps";
import { Stories } from "./Stories";
import { Abandoned } from "./Waits";

const ROOM = 7;
/**
 * Turns a map's own object number into the one that is unique across rooms, for the room in which
 * these tests put their objects.
 */
const worldWide = (oid: number) => Utils.resetOidByMapIndex(ROOM, oid);

/**
 * Builds a map object with its properties as a list of name, type and value, as the readers expect
 * them. `place` is spread last, so it can replace the default position and add a size.
 */
function mapObject(properties: Record<string, string | number | boolean>, place = {}): TiledObject {
  const listed = Object.entries(properties).map(([name, value]) => ({
    name,
    type: typeof value,
    value,
  }));
  return { x: 0, y: 0, mapIndex: ROOM, properties: listed, ...place } as TiledObject;
}

// The rows hold the less obvious rules. Numbered properties are read until the first gap, so
// number 4 is dropped when 3 is absent, and a target without a time gets 0. An `alpha` of 0
// becomes 1. The move reader keeps its owner's number as the map has it, while the shoot reader
// makes it world-wide.
test.each<{ kind: string; has: Parameters<typeof mapObject>[0]; gives: WorldObjectData }>([
  {
    kind: "altarAniExe",
    has: {
      targetOidAndSaintTime1: "12,3",
      targetOidAndSaintTime2: "14",
      targetOidAndSaintTime4: "9",
    },
    gives: {
      altarAniExeCmd: {
        pass: false,
        controlInfos: [
          { targetOid: 12, saintTime: 3 },
          { targetOid: 14, saintTime: 0 },
        ],
      },
      targetOids: [worldWide(12), worldWide(14)],
    },
  },
  {
    kind: "LightLink",
    has: { targetOids: "1,2", alpha: 0 },
    gives: {
      LightLinkCmd: { targetOids: [1, 2], scale: 1, alpha: 1, remove: false, saintTime: 0 },
      targetOids: [worldWide(1), worldWide(2)],
    },
  },
  {
    kind: "move",
    has: { ownerOid: 7 },
    gives: {
      moveCmd: { ownerOid: 7, action: "", speed: 0, targetOid: 0, polyline: [] },
      targetOids: [],
    },
  },
  {
    kind: "shoot",
    has: { ownerOid: 7, targetOid: 3 },
    gives: {
      shootCmd: { ownerOid: worldWide(7), targetOid: 3, actionType: 0 },
      targetOids: [worldWide(3)],
    },
  },
])("the reader of $kind", ({ kind, has, gives }) => {
  const comps = {};
  // A kind without a reader leaves `comps` empty, so it fails at the comparison and not here.
  readers[kind]?.(mapObject(has), comps, []);
  expect(comps).toEqual(gives);
});

test("an area covers every cell that it touches", () => {
  const object = mapObject({ id: 4 }, { x: 100, y: 50, width: 60, height: 30 });
  // From 100 to 160 the object touches columns 2 and 3. From 50 to 80 it touches row 1 alone,
  // since an edge that lies exactly on 80 does not enter the next row.
  expect(getAreaDataByType(object, "area", 40)).toEqual({
    index: 4,
    type: "area",
    width: 2,
    height: 1,
  });
});

test.each([1, 4, 5, 10, 15])(
  "%i points share 15 stations, each ending at its own last one",
  (points) => {
    for (let station = 1; station <= 15; station++) {
      const point = pointOfStation(station, points, 15);
      // The two functions must agree: a station lies after the end of the previous point and not
      // after the end of its own. With 4 points the ends are 4, 8, 12 and 15; station 5 gives
      // floor(4 * 4 / 15) + 1 = 2, and 4 < 5 <= 8.
      expect(lastStationOf(point - 1, points, 15)).toBeLessThan(station);
      expect(lastStationOf(point, points, 15)).toBeGreaterThanOrEqual(station);
    }
  },
);

test("blows: a critical one adds its bonus, fixed rounds end at the last hit, armour never stalls a fight", () => {
  // Seeding makes the draws below repeatable.
  chance.seed(1);
  // A chance of 10,000 makes the blow critical, and a bonus of 5000 adds half of the 1000: 1500.
  expect(getDamage(10_000, 5000, 1000)).toEqual([true, 1500]);
  // With a chance of 0 no bonus applies, and 200 draws must stay within a tenth of the base
  // damage.
  const spread = Array.from({ length: 200 }, () => getDamage(0, 5000, 1000)[1]);
  expect([Math.min(...spread) >= 900, Math.max(...spread) < 1100]).toEqual([true, true]);

  const hero = { atk: 50, def: 10, hp: 300, hpMax: 300 };
  const rounds = fixedRounds(hero, 3, false);
  // Three hits are asked for, so the hero strikes three times. The monster answers only the first,
  // and the list closes with the blow that brings it to 0.
  expect(rounds.map(({ byHero, info }) => [byHero, info.hpPct === 0])).toEqual([
    [true, false],
    [false, false],
    [true, false],
    [true, true],
  ]);
  // Neither side could win by plain subtraction: 50 attack meets a million armour, and the monster
  // has no attack. The list must still be finite, and its last blow is the monster's, which fells
  // the hero.
  const endless = attributeRounds(hero, { atk: 0, def: 1e6, hp: 1e6, hpMax: 1e6 });
  expect(endless.at(-1)).toMatchObject({ byHero: false, info: { hpPct: 0 } });
  expect(endless.every(({ info }) => Number.isInteger(info.damage))).toBe(true);
});

describe("in the scene", () => {
  const hero = () => objects().getFirstHeroObj()!;
  const put = (data: WorldObjectData, away = 0) =>
    objects().addOneObject(data, hero().x + away, hero().y, ROOM);
  // An altar to the right of the hero. `remove` decides whether it goes once its `die` action has
  // played.
  const chest = (oid: number, remove: boolean) =>
    put(
      {
        oid: worldWide(oid),
        skin: monsterSkin(14334),
        altar: { actionsIdleSkillList: [], actionDie: "die", remove },
      },
      300,
    );

  // Awaiting the run alone would hang, because its steps advance only with the frames that `until`
  // plays. `finally` sets the flag on failure too, so an error comes through instead of leaving
  // the loop running.
  async function played(run: Promise<void>): Promise<void> {
    let isOver = false;
    await Promise.all([run.finally(() => (isOver = true)), until(() => isOver)]);
  }
  const perform = (data: WorldObjectData) => played(runSteps(put(data)));

  beforeEach(async () => {
    await startOnMainScreen();
    await untilRest();
  });

  test("one package plays at a time; an advance during the opening follows it; a room leads to the next", async () => {
    const manager = objects();
    const events = heard("a", "b", "c", "d");
    // Each package holds one object that sends an event, so the events heard give the order of the
    // packages. With a `get` it then waits for that event.
    const add = (mapIndex: number, packageIndex: number, send: string, get = "") =>
      manager.addToPackage(
        manager.addOneObject({ sendEventCmd: { send, get, param: "" } }, 0, 0, mapIndex),
        { packageIndex },
      );
    manager.clear();
    // The opening of room 0 sends "a" and stays open until "go", which leaves time to ask for an
    // advance in between.
    add(0, 0, "a", "go");
    add(0, 1, "b");
    add(1, 0, "c");
    add(1, 1, "d", "never");

    // The opening is left running on purpose. The advance that follows returns without playing
    // anything, so only "a" has been heard.
    void manager.executeWorldObjectPackagesCMD0();
    await manager.executeWorldObjectPackages();
    expect(events).toEqual([["a"]]);
    E.untyped.event("go");
    await play();
    // Once "go" ends the opening, the advance asked for earlier plays "b". The next package is
    // then "d" of room 1: that room's package 0, with "c", is passed over.
    expect(manager.getNextCMDs()?.[0].data.sendEventCmd?.send).toBe("d");
    const last = manager.executeWorldObjectPackages();
    // "d" is sent within the call, before any await, while its step goes on waiting for "never".
    expect([events.flat(), manager.getNextCMDs()]).toEqual([["a", "b", "d"], null]);

    manager.clear();
    // Clearing must reject the waiting step, drop its listener and reset the flag; otherwise the
    // next world would start with a script that never finishes.
    await expect(last).rejects.toThrow(Abandoned);
    expect([manager._isStepFinish, E.untyped.hasListener("never")]).toEqual([true, false]);
  });

  test("a square's dances play in rising order, a team's as they stand", async () => {
    const events = heard("2", "3", "5", "7", "9");
    const add = (index: number, occasion: string) =>
      objects().addToDance(put({ sendEventCmd: { send: `${index}`, get: "", param: "" } }), {
        index,
        occasion,
        id: 1,
        line: 1,
        wave: 0,
      });
    // Both lists are added out of order. The boss dances come out sorted as 2, 5, 9, but the
    // team's keep 7 before 3.
    for (const index of [5, 2, 9]) add(index, "boss");
    for (const index of [7, 3]) add(index, "team");
    await played(objects().showSquareDanceByBossListId(2));
    await played(objects().showSquareDanceByBossListId(1));
    await played(objects().showTeamBattleDance(1, 0));
    expect(events.flat()).toEqual(["2", "5", "9", "7", "3"]);
  });

  test("in the camp the hero goes his round by himself, and begins it again at its first errand", async () => {
    LevelMgr.sendVQChangeExploreChapterMsg(ExploreType.campsite);
    await until(() => world().vqMapMgr.getRoomDataByRoomId(1) && world().isWorldLoaded);
    worldMgr().setTimeScale(30);
    const errands: number[] = [];
    // Only a change of errand is noted, and an index of 0 or below is ignored. Eight entries are
    // the seven errands of one round and the first of the next.
    await until(() => {
      const errand = objects().getCurPackageIndex();
      if (errand > 0 && errand !== errands.at(-1)) errands.push(errand);
      return errands.length === 8;
    });
    expect(errands).toEqual([1, 2, 3, 4, 5, 6, 7, 1]);
  });

  test("a swing at a monster brings the hero to it, and its fight opens without an answer", async () => {
    const fight = put(
      {
        oid: worldWide(1),
        fakeBattleCmd: { monsterId: 103, goDieBehitCount: 2, startTX: 0, startTY: 5, speed: 0 },
      },
      500,
    );
    // This is the object's own record, not a copy, so the callback set on the next line is the one
    // that the fight calls, and the fight's `monsterObjId` can be read from it later.
    const record = fight.data.fakeBattleCmd!;
    const bigStrike = (record.bigBDCB = vi.fn());
    const cast = vi.spyOn(HolyBattle, "cast");
    await perform({ prosheticsCmd: { targetOid: 1, type: ProsheticsCmdTypeEm.GoGoBD, speed: 0 } });
    // The fight was put 500 away, so the hero walks up and stops 150 short of it.
    expect(fight.x - hero().x).toBeCloseTo(150);
    await played(runSteps(fight));
    // `goDieBehitCount` is 2, and the hero's skill is cast twice.
    expect(cast.mock.calls.map(([{ skillId }]) => skillId)).toEqual([1003, 1003]);
    expect([bigStrike.mock.calls.length, objects().lastBattlePos.x]).toEqual([1, fight.x]);
    // The monster leaves some time after the steps have ended, so its removal has to be waited
    // for.
    await until(() => !objects().getOneObjectById(record.monsterObjId!));

    // One that he would hide comes out to his side.
    await perform({ fakeBattleCmd: { ...record, monsterObjId: undefined, startTY: 0 } });
    // With both start cells 0 the monster would stand at the command's place, which here is the
    // hero's own. It is moved 150 aside, and either side will do.
    expect(Math.abs(objects().lastBattlePos.x - hero().x)).toBe(150);
  });

  test("commands that no map uses yet act on whom they name, and leave nothing behind", async () => {
    const [staying, leaving] = [chest(1, false), chest(2, true)];
    // Taken before the commands run: the hero will move, and one chest will be gone by the time
    // its id is looked up.
    const [leavingId, { x, y }] = [leaving.id, hero()];
    const dog = objects().getOneObjectById(hero().petObjId)!;
    await perform({ shootCmd: { targetOid: 1, actionType: 0 } });
    await perform({
      jumpCmd: {
        ownerOid: worldWide(1),
        action: "",
        startAction: "",
        endAction: "idle",
        polyline: [{ x, y: y + 200 }],
      },
    });
    // A move names its owner by the map's own number, so 2 is enough here, while the jump above
    // needed the world-wide one.
    await perform({
      moveCmd: { ownerOid: 2, action: "", speed: 0, targetOid: 0, polyline: [{ x: x + 100, y }] },
    });
    // The jump moved the first chest and the move the second. The hero, who owns neither command,
    // has stayed.
    expect([staying.y - y, leaving.x - x, hero().x - x]).toEqual([200, 100, 0]);
    await perform({ prosheticsCmd: { targetOid: 1, type: ProsheticsCmdTypeEm.GoGo, speed: 0 } });
    // The hero has followed the chest 200 down, and the dog stands beside him, not on him.
    expect([hero().y - y, dog.visible, dog.x === hero().x]).toEqual([200, true, false]);

    const { listeners } = liveCounts();
    const controlInfos = [1, 2].map((targetOid) => ({ targetOid, saintTime: 0.2 }));
    await perform({ altarAniExeCmd: { pass: false, controlInfos } });
    await perform({ flashScreenCmd: { startTime: 0.1, maintainTime: 0, endTime: 0.1, color: "" } });
    await perform({
      dogHideCmd: { hideHero: false, hide: true },
      visibleCmd: { ownerOid: 1, hide: true },
    });
    // Both altars have played their action. The one with `remove` is gone, the other remains and
    // still shows "die".
    expect([objects().getOneObjectById(leavingId), staying.messages.action]).toEqual([
      undefined,
      "die",
    ]);
    expect([hero().visible, dog.visible, staying.visible]).toEqual([true, false, false]);
    await perform({ removeCmd: { ownerOid: 1 } });
    expect(objects().getWorldObjectByOid(worldWide(1))).toBeUndefined();
    // The count was taken before the altars played, so a listener that a command forgot to take
    // off would show here.
    expect(liveCounts().listeners).toBeLessThanOrEqual(listeners);
  });

  test("a command that opens a view or a mini game waits for it; others hide and narrow the main screen", async () => {
    const main = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)!.ui;
    const bar = FGUIManager.ins.getPanel(UINameConst.VQMainBottomView.uiName)!.ui;
    for (const [data, uiName] of [
      [{ openUICmd: { uiName: "VQMailView", param: "", param2: "" } }, "VQMailView"],
      [{ miniGamePipeCmd: { type: 1, param: 1 } }, "VQMiniGameConnectView"],
      [{ miniGamePipeCmd: { type: 2, param: 1 } }, UINameConst.Dianlu.uiName],
    ] as const) {
      let isOver = false;
      // Not awaited, because the step can end only after the view is closed below.
      void runSteps(put(data)).then(() => (isOver = true));
      await until(() => FGUIManager.ins.topPageName === uiName);
      expect(isOver).toBe(false);
      FGUIManager.ins.closePanel(uiName);
      await until(() => isOver);
    }

    // A chapter's title comes over its room, not over the window to which the last popup has led.
    vi.spyOn(Stories.ins, "opens").mockReturnValueOnce(true);
    const { VQMailView, VQNewChapterView } = UINameConst;
    FGUIManager.ins.createOrOpenPanel2(VQMailView);
    const begun = runSteps(put({ chapterStartCmd: {} }));
    const mails = await until(() => FGUIManager.ins.getActivePanel(VQMailView.uiName));
    await play(1000);
    const title = () => FGUIManager.ins.getActivePanel(VQNewChapterView.uiName);
    // The mail window is still open, so the title has to wait even after a second of play.
    expect(title()).toBeUndefined();
    mails.close();
    await until(title);
    // The menu would lie below it.
    tapText("菜单");
    expect(title()).toBeUndefined();
    await played(begun);
    vi.spyOn(Stories.ins, "opens").mockReturnValueOnce(true);
    // Started after the tap on the menu, this one shows no title at all, yet its step must still
    // end.
    const next = runSteps(put({ chapterStartCmd: {} }));
    await play(1000);
    expect(title()).toBeUndefined();
    await played(next);
    main.m_c8.selectedIndex = 0;

    await perform({ apertureControlCmd: { scale: 0.5 } });
    const hiding = put({ mainViewHideCmd: { hide: true, interfaceHide: true } });
    await played(runSteps(hiding));
    await play(1000);
    // Three signs of the main screen in one reading: whether its button can be tapped, whether the
    // bottom bar shows, and the width of the aperture.
    const seen = () => [canTap(main.m_midBtns.m_tanbao), bar.visible, main.m_aperture.scaleX];
    expect(seen()).toEqual([false, false, 0.5]);
    // Entering the normal world again must undo all three, although no command has asked for it.
    tricks().enterNormal();
    await untilRest();
    expect(seen()).toEqual([true, true, 1]);
  });

  test("an item show holds the world until its own window has closed", async () => {
    const shown = runSteps(put({ itemShowCmd: { id: 1 } }));
    const view = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQGetNewFuncView.uiName),
    );
    // Another window's closing event must not release the pause; only the item's own window may.
    E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, "VQMailView"]);
    await play();
    expect(worldMgr().isPaused).toBe(true);
    view.close();
    await played(shown);
    expect(worldMgr().isPaused).toBe(false);

    // Its files did not come.
    vi.spyOn(FGUIManager.ins, "createOrOpenPanel2").mockImplementationOnce((_, options) =>
      runCallback((options as Partial<UIData>).openErrorBack),
    );
    // The view reports a load error at once instead of opening. The step must end and lift the
    // pause, or the world would stand still for good.
    await played(runSteps(put({ itemShowCmd: { id: 1 } })));
    expect(worldMgr().isPaused).toBe(false);
  });

  test("the light of a lamp goes over the scene, not over what its boss has left", async () => {
    // Two popups are queued, a new function and an item. Both steps must wait until the second has
    // gone as well.
    E.ins.event(EventName.START_POPUP, [PopupType.VQGetFunc, 1]);
    E.ins.event(EventName.VQ_SHOW_ITEM, { id: 7004 });
    const steps = [
      { mainViewHideCmd: { hide: true, interfaceHide: false } },
      { flashScreenCmd: { startTime: 0.1, maintainTime: 0, endTime: 0.1, color: "" } },
    ].map((data) => ({ over: false, run: runSteps(put(data)) }));
    for (const step of steps) void step.run.then(() => (step.over = true));
    const { uiName } = UINameConst.VQGetNewFuncView;
    const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
    await play(1000);
    expect(steps.map(({ over }) => over)).toEqual([false, false]);
    view.close();
    await until(() => textsOnScreen().includes("蓑衣"));
    await play(500);
    expect(steps.map(({ over }) => over)).toEqual([false, false]);
    // Nothing is closed by hand here: the item's popup leaves by itself, and only then do the
    // steps end.
    await until(() => steps.every(({ over }) => over));
    expect(textsOnScreen()).not.toContain("蓑衣");
  });

  test("a hit shows rounded up, at the hit point of the side that its target faces", async () => {
    const monster = addMonster(101, hero(), ROOM)!;
    HolyBattle.showDamage(monster, { damage: 12.2, isCirt: false, totalHp: 200, hpPct: 25 });
    await until(() => textsOnScreen().includes("13"));
    // A quarter of 200 is left: 50.
    expect(monster.messages.hpCur).toBe(50);
    // Copied, so that the comparison holds even if the same object is handed out again after the
    // turn.
    const left = { ...HolyBattle.getHitPointOffset(monster) };
    monster.setDir(WorldObjectDirEm.RightUp);
    expect({ ...HolyBattle.getHitPointOffset(monster) }).toEqual({ x: -left.x, y: left.y });
  });

  test("the keeper of a floor wounds the hero for the run, and his fall opens the way down", async () => {
    const stats = FakeRogueObjStatMgr.ins;
    // The hero's health and attributes are set here, and the change to his health is only
    // recorded, so the outcome does not hang on a saved run.
    vi.spyOn(stats, "heroPower", "get").mockReturnValue({ hp: 1000, hpMax: 1000 });
    vi.spyOn(stats, "getAttrCurValue").mockReturnValue(50);
    const wounds = vi.spyOn(stats, "modHeroHp").mockImplementation(() => {});
    const port = put(
      { skin: { ...monsterSkin(14334)!, hide: true }, interactive: { disable: true } },
      900,
    );
    // The way down starts hidden and disabled. It has to be in this list for the keeper's fall to
    // find and open it.
    objects().rogueExitPorts.push(port.id);
    const onEnd = vi.fn();
    await perform({ fakeRogueBossBattleCmd: { monsterGroupId: 102_001, onEnd } });
    // A negative change is a loss of health.
    expect(wounds.mock.calls[0][0]).toBeLessThan(0);
    expect([onEnd.mock.calls, port.visible, port.data.interactive?.disable]).toEqual([
      [[true]],
      true,
      false,
    ]);
  });

  test("a wanted boss is walked up to and fought; his result leads back to the chapter", async () => {
    const room = VQRoomTbl.rows.find(({ file }) => file.endsWith("wanted.json"))!;
    const chapter = {
      roomPool: [room.id],
      soundId: 0,
      showMonsters: [9001],
      bossWantedId: VQBossWantedTbl.rows[0].id,
    };
    tricks().enterWithOtherUserDatas(chapter, []);
    await fightUntil(openSettlement);
    openSettlement()?.close();
    await untilRest();
    // Closing the result has to lead out of the wanted room by itself.
    expect(tricks().trickType).toBe(FakeTricksTypeEm.HangChook);
  });

  test.each([
    { held: 20_013, point: 20_014 },
    { held: 20_012, point: 20_013 },
  ])("a result held back for $held leaves the player at $point", async ({ held, point }) => {
    const guide = VqMouldGuildMgr.ins;
    guide.setFlag(VQModelGuideType.Guild, held);
    // Without `true` the call leaves the held result alone. With it the player moves on to the
    // point after the held one, and the flag is cleared.
    objects().reSendVQBattleMsg();
    expect(guide.getFlag(VQModelGuideType.Guild)).toBe(held);
    objects().reSendVQBattleMsg(true);
    await untilRest();
    expect([
      LevelMgr.getCurExploreData().curExploreEventId,
      guide.getFlag(VQModelGuideType.Guild),
    ]).toEqual([point, 0]);
  });
});
