import { beforeEach, describe, expect, test, vi } from "vitest";
import {
  chance,
  clock,
  findNodes,
  Handler,
  type Skeleton,
  UILoader,
  uiRoot,
} from "../../../../../engine";
import { play, until } from "../../../../../testing/bench";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import type { HPPlayer } from "../../../../res/ui/VQBattleBar";
import { FakeWorldLayerTypeEm, WorldObjectDirEm, WorldObjectTypeEm } from "../FakeWorldDefines";
import { posOfCell } from "../map/grid";
import { buildChapter } from "../mgr/buildChapter";
import { FakeLightLinkMgr } from "../mgr/FakeLightLinkMgr";
import { HeroRest } from "../mgr/HeroRest";
import { objects, tricks, world, worldMgr } from "../scope";
import { sendHome } from "../script/fight/monsters";
import { FollowComp } from "./comps/FollowComp";
import { monsterSkin } from "./monsterSkin";
import { WorldObject } from "./WorldObject";
import type { WorldObjectData } from "./WorldObjectData";
import type { MessageKey } from "./WorldObjectMessage";

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;
const CAMP = 1;
const RAT = 101;

let hero: WorldObject;
let dog: WorldObject;

/** The camp's open ground, with nothing that plays by itself. */
beforeEach(async () => {
  await startOnMainScreen();
  tricks().trickType = 0;
  // The promise is not awaited here; its `then` marks the world as loaded, and the next line waits
  // for that mark.
  void buildChapter({ roomPool: [CAMP], soundId: 0 }).then(() => world().setWorldLoaded());
  await until(() => world().isWorldLoaded);
  hero = objects().getFirstHeroObj()!;
  dog = objects().getOneObjectById(hero.petObjId)!;
  // Once the hero has an action his skin is there, and a test can read it at once.
  await until(() => hero.data.skin?.curAction);
});

/**
 * `dx` and `dy` count from the hero's place at the time of the call. The last argument puts the
 * object in map 0.
 */
const add = (data: WorldObjectData, dx = 0, dy = 0) =>
  objects().addOneObject(data, hero.x + dx, hero.y + dy, 0);
const rat = () => ({ ...monsterSkin(RAT)!, type: WorldObjectTypeEm.Monster });
const skeletonOf = (object: WorldObject): Skeleton => object.getCompValByCompFuncKey("getSkinG")!;

/**
 * The returned array keeps filling as messages are written, so a test takes it first and reads it
 * after the events.
 */
function heard(object: WorldObject, key: MessageKey): unknown[] {
  const values: unknown[] = [];
  object.registerRefreshCompHandler(key, new Handler(null, (value) => values.push(value)));
  return values;
}

function act(object: WorldObject, action: string, loops: boolean): void {
  // The flag goes first, so that whoever hears `action` already finds the right value.
  object.messages.isActionLoop = loops;
  object.messages.action = action;
}

describe("objects", () => {
  test("handlers run newest first, once-handlers once, and late ones at the next write", () => {
    const object = add({});
    const order: string[] = [];
    const hear = (name: string, once: boolean, then?: () => void) =>
      object.registerRefreshCompHandler(
        "hpCur",
        Handler.create(null, () => (order.push(name), then?.()), null, once),
      );
    // The first write runs newer, older, always. `newer` adds `late` during that run, too late to
    // be heard in it, so the second write runs late, always. The value is 1 both times: an equal
    // value is still a write.
    hear("always", false);
    hear("older", true);
    hear("newer", true, () => hear("late", true));
    object.messages.hpCur = 1;
    object.messages.hpCur = 1;
    expect(order).toEqual(["newer", "older", "always", "late", "always"]);
  });

  test("a removed object is as new, its id is not given again, and its handlers are dead", () => {
    const first = add({ oid: 7, skin: rat(), move: { speed: 5 }, hpBar: {} });
    const { id } = first;
    const values = heard(first, "hpCur");
    // These fields are changed so that the comparison below can show that removal resets them.
    Object.assign(first, { isInteracting: true, petObjId: 3, scale: 2 });
    first.setDir(RightUp);
    objects().removeOneObjectById(id);
    // Leaves out `messages`, which is checked through its handlers instead.
    const plain = ({ messages: _, ...fields }: WorldObject) => fields;
    expect(plain(first)).toEqual(plain(new WorldObject()));
    expect([objects().getOneObjectById(id), objects().getWorldObjectByOid(7)]).toEqual([
      undefined,
      undefined,
    ]);
    // The same instance is handed out again under the next id. The old handler for `hpCur` hears
    // nothing of the new owner's message.
    const next = add({});
    next.messages.hpCur = 1;
    expect([next === first, next.id, values]).toEqual([true, id + 1, []]);
  });

  test("only what stands inside the checked area is made and shown; a hidden skin stays hidden", () => {
    const { x, y, right, bottom } = world().visibleCheckAreaRect;
    const at = (atX: number, atY: number, hide = false) =>
      objects().addOneObject({ skin: { ...rat(), hide } }, atX, atY, 0);
    // The left and top edges belong to the area, the right and bottom ones do not. The last object
    // stands inside, and only its `hide` keeps it from being made.
    const made = [at(x, y), at(right, y), at(x, bottom), at(x, y, true)];
    expect(made.map(({ visible, isInit }) => [visible, isInit])).toEqual([
      [true, true],
      [false, false],
      [false, false],
      [false, false],
    ]);
  });

  test("a room takes its objects along, but not the hero and his dog", () => {
    add({ skin: rat() });
    objects().removeObjectsByMapIndex(0);
    expect([...objects().worldObjects]).toEqual([hero, dog]);
  });
});

describe("moving", () => {
  test("a path is walked at the order's speed, and the dog stops at the hero's heels", async () => {
    const [x, y] = [hero.x, hero.y];
    const arrivals = heard(hero, "isArrivetargetPos");
    // Three numbers, so the last x has no y: the hero takes over the speed but his x does not
    // change.
    hero.messages.moveData = { movePath: [x + 400, y - 200, x + 900], speed: 450 };
    await play(200);
    expect([hero.x, hero.data.move?.curSpeed]).toEqual([x, 450]);

    // At 450 a second, 1500 ms cover 675: 450 to the right and 225 up the second leg. The other
    // 225 take 500 ms of the next `play`, and the rest of it gives the dog time to stop.
    hero.messages.moveData = { movePath: [x + 450, y, x + 450, y - 450], speed: 450 };
    clock.tick(1500);
    expect([hero.x, Math.round(hero.y - y), hero.data.skin?.curAction]).toEqual([
      x + 450,
      -225,
      "run",
    ]);
    // The world turns about the hero, so its pivot moves with him.
    expect([world().root.pivotX, world().root.pivotY]).toEqual([hero.x, hero.y]);
    await play(1500);
    expect([hero.y, arrivals, dog.data.skin?.curAction]).toEqual([y - 450, [true], "idle"]);
    expect(dog.pos.distance(hero.x, hero.y)).toBeGreaterThan(120);
    expect(dog.pos.distance(hero.x, hero.y)).toBeLessThan(170);
  });

  test("steering never leaves the road, stops at a closed block, and arrives once", async () => {
    const isOnRoad = () => {
      const { tX = 0, tY = 0 } = hero.data.move ?? {};
      return world().vqMapMgr.getGridDataByTPos(tX, tY)?.gridType === 1;
    };
    const { x, y } = posOfCell(7.5, 5.5);
    hero.setPos(x, y);
    // A flat triangle across the hero's way up, whose near edge lies 30 above him.
    const area = [x - 9000, y - 30, x + 9000, y - 30, x, y - 40];
    // Made without tiles and given its polygon afterwards, because the component's `init` would
    // replace `area` with one built from `tilePoints`.
    const block = add({ rogueBlock: { tilePoints: [] } });
    block.data.rogueBlock = { tilePoints: [], area };
    const arrivals = heard(hero, "isArrivetargetPos");
    hero.messages.movingAngle = -90;
    clock.tick(300);
    expect(hero.y).toBeGreaterThan(y - 30);
    // Opens the block; the first angle, up again, now has to carry the hero well past the line.
    block.data.rogueBlock.disable = true;
    const places = [-90, 10, 100, 200].map((angle) => {
      hero.messages.movingAngle = angle;
      clock.tick(2500);
      expect(isOnRoad()).toBe(true);
      return hero.y;
    });
    expect(places[0]).toBeLessThan(y - 90);
    // An angle that is not a number ends the steering, and that is the single arrival.
    hero.messages.movingAngle = Number.NaN;
    expect(arrivals).toEqual([true]);
  });

  // The rows stand close to the borders on both sides: 199.99 behind gives 0.8 but 200 gives 1,
  // and at 200 behind a `dy` of 89.4 still gives 1 while 89.5 gives 1.3.
  test.each([
    { dx: -199.99, dy: 0, speed: 0.8 },
    { dx: -200, dy: 0, speed: 1 },
    { dx: -200, dy: 89.4, speed: 1 },
    { dx: -200, dy: 89.5, speed: 1.3 },
    { dx: 300, dy: 1, speed: 0.7 }, // in front
    { dx: 0, dy: 300, speed: 1.3 }, // level is not in front
  ])("a dog at $dx, $dy runs at most $speed times the hero's speed", ({ dx, dy, speed }) => {
    hero.setPos(0, 0);
    // Facing right makes a negative `dx` lie behind the hero.
    hero.setDir(RightDown);
    dog.setPos(dx, dy);
    // Holds chance at its upper end, so the result is the highest speed: 900 times 0.8 is 720 in
    // the first row.
    chance.source = () => 1;
    expect(dog.getComp(FollowComp)?.getSpeed(dx, dy)).toBeCloseTo(900 * speed);
  });

  test("the dog vanishes for the hero's flight, and is at his heels after it", async () => {
    hero.messages.prosheticsData = { type: 1, targetPoint: { x: 0, y: 0 }, speed: 1 };
    await play(500);
    expect(dog.visible).toBe(false);
    // The hero is moved while the dog is hidden, so a dog close to him afterwards must have been
    // brought along.
    hero.setPos(hero.x + 300, hero.y - 200);
    await play(500);
    expect([dog.visible, dog.pos.distance(hero.x, hero.y) < 170]).toEqual([true, true]);
  });

  test.each([-40, 0, 20])("the dog makes room for a hero who stops %d right of him", async (dx) => {
    dog.setPos(hero.x - 120, hero.y + 60);
    // The hero stops level with the dog's old place and at most 40 to its side, so a gap above 80
    // means that the dog gave way.
    hero.messages.moveData = { movePath: [dog.x + dx, dog.y], speed: 900 };
    await play(1500);
    const gap = dog.pos.distance(hero.x, hero.y);
    expect([gap > 80, dog.data.skin?.curAction]).toEqual([true, "idle"]);
  });

  test("the dog comes out from behind a bush", async () => {
    const { vqMapMgr } = world();
    // Everything left of the hero counts as hidden, which leaves the dog only the ground to his
    // right.
    const grows = vi.spyOn(vqMapMgr, "isBehindTile").mockImplementation(({ x }) => x < hero.x);
    dog.setPos(hero.x - 130, hero.y + 70);
    await play(1500);
    // Restored before the check, so that a failing one does not leave the mock behind.
    grows.mockRestore();
    expect(dog.x).toBeGreaterThan(hero.x);
  });

  test.each([-1, 1])(
    "the dog's thought hangs on his far side from the hero (%d), until they set out",
    (side) => {
      const layer = world().getLayer(FakeWorldLayerTypeEm.PopInfo);
      const rest = new HeroRest();
      const count = layer.children.length;
      rest.update(0.1);
      dog.setPos(hero.x + side * 130, hero.y + 70);
      world().addIconBubble(dog, "", 3);
      // Only children added since `count` are looked at. With the dog on the left, the bubble must
      // be further left still.
      expect(layer.children.slice(count).map(({ x }) => Math.sign(x - dog.x))).toEqual([side]);
      // Running steps stand for setting out; the next update has to take the bubble away.
      objects()._isStepFinish = false;
      rest.update(0.1);
      expect(layer.children).toHaveLength(count);
    },
  );

  test("a dog who comes up from the foe's side runs past his hero", async () => {
    const foe = { x: hero.x - 300, y: hero.y };
    // The dog starts between the foe, 300 to the left, and the hero, so he has to pass the hero to
    // end on the right.
    dog.setPos(hero.x - 250, hero.y);
    hero.messages.moveData = { movePath: [hero.x - 20, hero.y], speed: 900 };
    clock.tick(100);
    // The foe is named only when the hero is already on his way.
    hero.messages.foe = foe;
    await play(1500);
    expect(dog.x).toBeGreaterThan(hero.x);
  });

  test("the dog leaves the ground between the hero and his foe, once", async () => {
    const isBetween = () => dog.x < hero.x;
    dog.setPos(hero.x - 100, hero.y + 10);
    hero.setDir(LeftDown);
    // Collects the orders given to the dog, because his final place alone would not show a second
    // one.
    const orders = heard(dog, "moveData");
    // The foe is announced twice, 10 apart. The dog moves for the first and must not be sent again
    // for the second.
    for (const step of [200, 190]) {
      hero.messages.foe = { x: hero.x - step, y: hero.y + 20 };
      await play(600);
    }
    expect([isBetween(), dog.dir, orders.length]).toEqual([false, LeftDown, 1]);
  });

  test("the dog keeps off a hero who is steered along a wall and into a corner", () => {
    const gaps: number[] = [];
    for (const angle of [-83, 10, 100, 190]) {
      hero.messages.movingAngle = angle;
      // The first second after each turn is not measured; then 40 ticks of 30 ms sample the gap
      // for 1.2 seconds.
      clock.tick(1000);
      for (let at = 0; at < 40; at++) {
        clock.tick(30);
        gaps.push(dog.pos.distance(hero.x, hero.y));
      }
    }
    expect(Math.min(...gaps)).toBeGreaterThan(80);
  });

  test("an area lists its cells row by row", () => {
    const { x, y } = posOfCell(5.7, 2.2);
    const area = { index: 0, type: 0, width: 3, height: 2 };
    const { areaPoints } = objects().addOneObject({ area }, x, y, 0).data.area ?? {};
    // Each cell is written as x and y without a gap, so 52 is cell 5, 2. The area begins at the
    // cell that holds 5.7, 2.2 and takes three columns in each of two rows.
    expect(areaPoints?.map((cell) => `${cell.x}${cell.y}`).join()).toBe("52,62,72,53,63,73");
  });
});

describe("skins and bars", () => {
  test("a hero looks where he runs; a monster only ever shows its front", async () => {
    const monster = add({ skin: rat() });
    await until(() => monster.data.skin?.curAction);
    const looks = (object: WorldObject) =>
      [LeftUp, LeftDown, RightUp, RightDown].map((dir) => {
        act(object, "run", true);
        object.setDir(dir);
        // The sign of `scaleX` tells the side, since one animation is mirrored for left and right.
        const { currentAnimation, scaleX } = skeletonOf(object);
        return `${currentAnimation} ${scaleX > 0 ? "right" : "left"}`;
      });
    // Upward the hero changes to `run_b`, his back, while the monster keeps `run_a` for all four
    // directions.
    expect(looks(hero)).toEqual(["run_b left", "run_a left", "run_b right", "run_a right"]);
    expect(looks(monster)).toEqual(["run_a left", "run_a left", "run_a right", "run_a right"]);
  });

  test("a hit starts anew, a loop does not; a single play falls back, or removes its object", async () => {
    // The hero is idling already, so the looping `idle` adds no entry. Each `behit` adds one, and
    // the last `idle` is what he falls back to.
    const played = heard(hero, "curPlayAction");
    for (const [action, loops] of [
      ["idle", true],
      ["behit", false],
      ["behit", false],
    ] as const)
      act(hero, action, loops);
    const dying = add({ skin: { ...rat(), playOnceAutoDestroy: true } });
    // Kept beforehand, because removal resets the object.
    const { id } = dying;
    act(dying, "die", false);
    await play(2500);
    expect([played, objects().getOneObjectById(id)]).toEqual([
      ["behit", "behit", "idle"],
      undefined,
    ]);
  });

  test("a faster world plays faster, and in a paused one nobody runs on the spot", async () => {
    const seconds = () => hero.getCompValByCompFuncKey("getSkinActionDura", ["attack_1"]) ?? 0;
    const usual = seconds();
    worldMgr().setTimeScale(2);
    act(hero, "run", true);
    await play();
    // At double speed an action lasts half as long, so twice its new length is the usual one.
    expect([seconds() * 2, skeletonOf(hero).playbackRate]).toEqual([usual, 2]);
    worldMgr().pause();
    expect(skeletonOf(hero).playbackRate).toBe(0);
  });

  test("the title and the bar of a beaten monster are gone before he is", async () => {
    const monster = add({ skin: rat(), monsterTitle: { id: 1, level: 12 }, hpBar: {} });
    monster.messages.hpBarVis = true;
    await play(100);
    // The title and the bar were added last and are thus the last two children; they are held on
    // to here, so they can be checked after they vanish.
    const signs = world().getLayer(FakeWorldLayerTypeEm.PopInfo).children.slice(-2);
    const seen = () => signs.map(({ visible, alpha }) => visible && alpha > 0);
    expect(seen()).toEqual([true, true]);
    sendHome(monster);
    await play(700);
    // After 700 ms both signs are gone, but the monster is still visible and still in the list.
    expect([...seen(), monster.visible, objects().getOneObjectById(monster.id)]).toEqual([
      false,
      false,
      true,
      monster,
    ]);
  });

  test("a notch moves the title of a tall monster as far down as the screens", async () => {
    // At 20 times its size the figure is far taller than usual, which puts the place for its title
    // very high.
    add({ skin: { ...rat(), scale: 20 }, monsterTitle: { id: 1, level: 12 } });
    await play(100);
    const title = world().getLayer(FakeWorldLayerTypeEm.PopInfo).children.at(-1)!;
    const { y } = title.localToGlobal();
    // Moves the top of the screens down by 60, and the title has to follow by exactly that.
    uiRoot.fit(uiRoot.y + 60);
    await play(100);
    expect([title.visible, title.localToGlobal().y - y]).toEqual([true, 60]);
    // With the hero 800 further down, the title must no longer be shown.
    hero.setPos(hero.x, hero.y + 800);
    await play(100);
    expect(title.visible).toBe(false);
  });

  test("the hero's bar shows life, steps and a fortune that ends", async () => {
    const bar = world().getLayer(FakeWorldLayerTypeEm.PopInfo).getChildAt(0) as HPPlayer;
    const icons = () =>
      findNodes((node) => node instanceof UILoader && node.url.endsWith("/狐.png"));
    Object.assign(hero.messages, { hpBarVis: true, hpTotal: 1000, hpCur: 333, xianren: "狐" });
    // 333 of 1000 is 33.3 percent, which the bar shows as 33 and as a width of 0.33.
    await play(400);
    expect([bar.m_hpBar.value, bar.m_hpBar.m_bar_c.scaleX, icons().length]).toEqual([33, 0.33, 1]);
    // Switched on by hand, so that the check below proves that the writes switch it off.
    bar.m_headTitle.visible = true;
    Object.assign(hero.messages, { xianren: "", richCount: 4 });
    // Read without letting time pass: the bar changes during the write itself.
    expect([icons().length, bar.m_c1.selectedIndex, bar.m_title.text]).toEqual([0, 2, "4"]);
    expect(bar.m_headTitle.visible).toBe(false);
    hero.messages.richCount = 0;
    expect([bar.m_c1.selectedIndex, bar.visible]).toEqual([3, false]);
  });

  // Each row is spread into arguments, so the extra brackets keep `radius` an array. The second
  // shape reaches 100 to each side, so at 100 the hero stands right on its edge.
  test.each([[[120]], [[200, 200]]])("a shape %j fires once for each approach", (radius) => {
    let entries = 0;
    const { x, y } = add({ interactive: { radius, onEnter: () => entries++ } }, 400);
    const counts = [400, 100, 90, 400, 0].map((away) => {
      hero.setPos(x - away, y);
      clock.tick();
      return entries;
    });
    // He enters at 100, is still inside at 90, leaves at 400 and enters again at 0. Only the two
    // entries count.
    expect(counts).toEqual([0, 1, 1, 1, 2]);
  });
});

test("two links that share an end share its burst, which goes with the second", async () => {
  const figures = [1, 2, 3].map((oid) => add({ oid, skin: rat() }, oid * 100));
  // The links need a point to hang on at each figure, so the test waits for the last one's.
  await until(() => FakeLightLinkMgr.getOneDrawPointByOid(figures[2].oid ?? 0));
  const shown = () => world().getLayer(FakeWorldLayerTypeEm.Effect).numChildren;
  // The elements are evaluated in order, and each comma pair removes a link before it counts. Two
  // links and three bursts make 5; without the first link and the burst at figure 1 there are 3;
  // the second takes the rest.
  const counts = [
    FakeLightLinkMgr.showOneLightLink(0, [1, 2, 2, 3, 1]).length,
    shown(),
    (FakeLightLinkMgr.removeOneLightLink(0, [1, 2]), shown()),
    (FakeLightLinkMgr.removeOneLightLink(0, [2, 3]), shown()),
  ];
  expect(counts).toEqual([3, 5, 3, 0]);
});
