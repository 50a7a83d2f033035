/*
 * Puts the fake world into chosen states and shows or films them. A scene first waits for what it
 * builds on, be it the loaded world, the finished opening steps or the hero, and then adds
 * objects, drops or commands through the world's managers, which are shared singletons. Where
 * something short is to be seen, holdTime is called before it is set off and film comes after, so
 * the order of these calls matters.
 */
import { tapText } from "../../engine";
import { FakeTricksTypeEm, FashionPartType, ProsheticsCmdTypeEm } from "../message/enums";
import { signURL } from "../res/ui/VQCommon";
import { DC } from "../src/manager/DataCenter";
import { WorldObjectDirEm } from "../src/module/fakeWorld/FakeWorldDefines";
import { DropMgr } from "../src/module/fakeWorld/mgr/DropMgr";
import { DropSprinkleMgr } from "../src/module/fakeWorld/mgr/DropSprinkleMgr";
import { HolyBattle } from "../src/module/fakeWorld/mgr/FakeHolyBattleMgr";
import { FakeTricksMgr } from "../src/module/fakeWorld/mgr/FakeTricksMgr";
import { FakeWorldMgr } from "../src/module/fakeWorld/mgr/FakeWorldMgr";
import { runSteps } from "../src/module/fakeWorld/script/runSteps";
import { Waits } from "../src/module/fakeWorld/script/Waits";
import { monsterSkin } from "../src/module/fakeWorld/worldObject/monsterSkin";
import type { WorldObjectData } from "../src/module/fakeWorld/worldObject/WorldObjectData";
import { WorldObjectMgr } from "../src/module/fakeWorld/worldObject/WorldObjectMgr";
import { VQEquipmentTbl, VQFashionClothesTbl } from "../src/tbl";
import { Utils } from "../src/utils/Utils";
import { film, holdTime, inGame, play, until } from "./scene";

/**
 * A weaker wait than the one in inLand: the world has to be loaded, but its opening steps may
 * still be running.
 */
const standing = () => until(() => FakeWorldMgr.ins.world.isWorldLoaded);

/** The n-th chapter, once its opening has played, with so many points behind the hero. */
const inLand = (chapter: number, pointsCleared = 13) =>
  inGame(() => until(() => WorldObjectMgr.ins._isStepFinish), {
    chapter: 2 * chapter,
    pointsCleared,
  });

/**
 * The number is doubled on its way, so 16 asks for chapter 32, here with the default of 13 points
 * cleared.
 */
export const worldBamboo = inLand(16);
export const worldTomb = inLand(3);
export const worldForest = inLand(4);
export const worldRiver = inLand(7);
export const worldDesert = inLand(18);
export const worldVolcano = inLand(22);
export const worldSnow = inLand(24);
export const worldSky = inLand(26);

export const worldFlames = inGame(async () => {
  await standing();
  await film(8, 130, { x: 420, y: 640, width: 480, height: 560 });
});

export const worldWalk = inGame(async () => {
  await standing();
  holdTime();
  tapText("探宝");
  await film(18, 330);
});

/** Where two rooms join. */
export const worldSeam = inGame(
  async () => {
    const { world } = FakeWorldMgr.ins;
    const { startTX, startTY, yGNum } = world.vqMapMgr.placedRooms[1];
    // The middle of the room's last row but one. With startTY 20 and yGNum 10 the rows are 20 to
    // 29, and this gives 28.5.
    const row = startTY + yGNum - 1.5;
    let column = startTX + 0.5;
    // Goes right from the middle of the first column to the first cell that has a grid type.
    // Nothing bounds the search, so there must be such a cell in this row.
    while (!world.vqMapMgr.getGridDataByTPos(column, row)?.gridType) column++;
    // Two rows on from the cell that was tested, which is just beyond the room's edge: 28.5
    // becomes 30.5, where the room ends at 30.
    const { x, y } = world.vqMapMgr.getPosByTileGridXY(column, row + 2);
    WorldObjectMgr.ins.getFirstHeroObj()?.setPos(x, y);
  },
  { chapter: 6, pointsCleared: 7 },
);

/** Loot of several grades, and a thought. */
export const worldLoot = inGame(async () => {
  const hero = await until(() => WorldObjectMgr.ins.getFirstHeroObj());
  holdTime();
  // Keeps a row whose quality differs from the row before, so qualities 1, 1, 2, 2, 3 give the
  // first, third and fifth rows. The very first row has none before it and is kept as well. This
  // counts on a table that is grouped by quality.
  const keys = VQEquipmentTbl.rows.filter((row, at, rows) => row.quality !== rows[at - 1]?.quality);
  const point = { x: hero.x + 230, y: hero.y + 40 };
  DropMgr.ins.createDropByMapDropId([...keys.slice(0, 5).map(({ id }) => id), "GOLD"], point);
  FakeWorldMgr.ins.world.addIconBubble(hero, signURL("dog"), 2);
  await film(10, 150, { x: 300, y: 560, width: 700, height: 700 });
});

/** A clearing with two winged companions. */
export const worldCompany = inGame(async () => {
  const wings = VQFashionClothesTbl.rows.filter((row) => row.part_type === FashionPartType.WING);
  // The sex serves as index into the wings too, so the second and third wing rows are used and the
  // table needs at least three. The changes go into copies, and the player's own record stays as
  // it was.
  const others = [1, 2].map((sex) =>
    Object.assign(DC.selfVo.copyOne(), { sex, nickname: `同伴${sex}`, skinWing: wings[sex].id }),
  );
  FakeTricksMgr.ins.enterWithOtherUserDatas({ roomPool: [12705], soundId: 0 }, others);
  // Two heroes are enough to pass, so the time played afterwards also serves a companion that
  // comes later.
  await until(() => WorldObjectMgr.ins.getHeroObjs().length > 1);
  await play(1500);
});

/** A map in daylight, seen from far. */
export const worldStrategyMap = inGame(async () => {
  const { world } = FakeWorldMgr.ins;
  FakeTricksMgr.ins.trickType = FakeTricksTypeEm.None;
  world.clearAllRooms();
  // The file is handed over under the number 0, by which addOneRoom asks for the room below; hence
  // the loading is awaited first. The old rooms are cleared before, and the world is declared
  // loaded only when room, scale and position are set.
  await world.vqMapMgr.loadMapFiles([[0, "slg/slgMap.json"]], world.lightSprite);
  world.addOneRoom(0);
  world.setRootScale(0.6);
  world.moveMapByStagePos(0, 4700);
  world.setWorldLoaded();
});

/** What no map uses yet: beams between three monsters, a title, and a shake. */
export const worldBeams = inGame(async () => {
  const objects = WorldObjectMgr.ins;
  // The hero is the value of the condition once the steps are finished, so the position read here
  // is the one after the opening.
  const { x, y, mapIndex } = await until(() => objects._isStepFinish && objects.getFirstHeroObj());
  const add = (data: WorldObjectData, dx = 0, dy = 0) =>
    objects.addOneObject(data, x + dx, y + dy, mapIndex);
  // The object carries an oid adapted to the map, while the beam command further down names its
  // targets by the bare numbers 901 to 903.
  const lamp = (oid: number) => ({
    oid: Utils.resetOidByMapIndex(mapIndex, oid),
    skin: monsterSkin(101),
  });
  add(lamp(901), -260, -60);
  add(lamp(902), 280, -120);
  add(lamp(903), 120, 220);
  const titled = { monsterId: 103, goDieBehitCount: 1, startTX: 0, startTY: 0, speed: 0 };
  add({ fakeBattleCmd: { ...titled, headTopTitle: 3, stepLv: 12 } }, -220, 240);
  await play(500);
  holdTime();
  const beams = { targetOids: [901, 902, 902, 903], scale: 1, alpha: 1, saintTime: 0 };
  // Added without an offset, the object that carries the command stands where the hero does. Its
  // steps and the 100 of play run side by side, and filming waits for both.
  await Promise.all([runSteps(add({ LightLinkCmd: { ...beams, remove: false } })), play(100)]);
  await film(2, 100);
  // Begun between two films, so that the first shows the beams at rest and the second the shaking.
  FakeWorldMgr.ins.world.shake(3);
  await film(4, 70);
});

/** Its body lies far beside its feet. */
const LONG_BEAST = 502;

/** Shots fly head first and burst on the body, whichever way it looks. */
export const worldShots = inGame(async () => {
  const objects = WorldObjectMgr.ins;
  const hero = await until(() => objects._isStepFinish && objects.getFirstHeroObj());
  // The direction comes after the spread and so replaces the skin's own. The id must have a skin:
  // without one the spread would add nothing and leave the direction alone, with no error.
  const beast = (id: number, dx: number, dy: number, dir: WorldObjectDirEm) =>
    objects.addOneObject(
      { skin: { ...monsterSkin(id)!, dir } },
      hero.x + dx,
      hero.y + dy,
      hero.mapIndex,
    );
  const left = beast(LONG_BEAST, -330, 190, WorldObjectDirEm.RightDown);
  const right = beast(LONG_BEAST, 330, -150, WorldObjectDirEm.LeftDown);
  await play(500);
  holdTime();
  // Gives four shots in turn: hero at left beast, left beast at hero, and the same with the right
  // one. The hero is turned towards the beast before each pair, while the beasts keep the
  // direction they were made with.
  for (const target of [left, right]) {
    hero.setDir(target === left ? WorldObjectDirEm.LeftDown : WorldObjectDirEm.RightUp);
    for (const [caster, aim] of [
      [hero, target],
      [target, hero],
    ]) {
      const data = { casterId: caster.id, targetId: aim.id, skillId: 1002 };
      // Not awaited, since the film on the next line has to run while the shot is under way.
      void HolyBattle.cast(data, new Waits());
      await film(9, 90, { x: 140, y: 660, width: 800, height: 800 });
    }
  }
});

/** The hero swings over to a figure; the dog turns up after him. */
export const worldClaw = inGame(async () => {
  const objects = WorldObjectMgr.ins;
  const { x, y, mapIndex } = await until(() => objects._isStepFinish && objects.getFirstHeroObj());
  const oid = Utils.resetOidByMapIndex(mapIndex, 901);
  objects.addOneObject({ oid, skin: monsterSkin(14334) }, x + 330, y + 90, mapIndex);
  await play(500);
  holdTime();
  // The target is named by its bare number, although the figure was added under the oid adapted to
  // the map.
  const prosheticsCmd = { targetOid: 901, type: ProsheticsCmdTypeEm.GoGo, speed: 900 };
  // The command starts from the hero's own position and is left running, so that the film catches
  // the swing and not just its end.
  void runSteps(objects.addOneObject({ prosheticsCmd }, x, y, mapIndex));
  await film(12, 160, { x: 140, y: 560, width: 800, height: 800 });
});

export const worldSprinkles = inGame(async () => {
  await standing();
  holdTime();
  DropSprinkleMgr.ins.createCoins(340, 1300);
  DropSprinkleMgr.ins.createGlassBeads(740, 1300);
  await film(6, 450);
});
