/*
 * Drives the game from its main screen to check how rooms are loaded and chained, how view and
 * lights behave, and how quick changes of mode are settled. The tests of the chain load maps
 * through a helper and place rooms by hand, while those of the modes enter through the tricks
 * manager and wait for the world to come to rest. All this acts on one shared world, so the order
 * of calls within a test matters, and several tests leave a call unawaited on purpose to let the
 * next one overtake it.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { clock, http, stage, textsOnScreen } from "../../../../../engine";
import { mapFiles } from "../../../../../maps/served";
import { play, until } from "../../../../../testing/bench";
import { untilRest } from "../../../../../testing/exploring";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { VQ_RogueEnter_Msg } from "../../../../message/vq/VQRogueMsg";
import { parseAddress } from "../../../art/address";
import { tilePicture, tilePuppet } from "../../../art/rooms";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { enumBlackboard } from "../../../manager/DataCenter/enumBlackboard";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQRoomTbl } from "../../../tbl";
import { FakeTricksTypeEm, TileMapTexAreaTypeEm } from "../FakeWorldDefines";
import { buildChapter } from "../mgr/buildChapter";
import { FakePlaySLGMgr } from "../mgr/tricks/FakePlaySLGMgr";
import { objects, tricks, world, worldMgr } from "../scope";
import { Abandoned } from "../script/Waits";
import { lineIntersect, polygonIntersect } from "./lines";
import { areasOf } from "./readMap";
import type { TiledTileSet } from "./tiledMap";

const TOMB_LINES = [201, 202, 203, 204, 205, 206];
const WANTED = [12701, 12702];
const placed = () => world().vqMapMgr.placedRooms.map(({ roomId }) => roomId);
const isCovered = () => !!FGUIManager.ins.getActivePanel(UINameConst.VQExploreLoadingView.uiName);
const chapter = (...roomPool: number[]) => ({ roomPool, soundId: 0 });

/** The addresses of the maps that are fetched from now on. Those that `isLost` names stay away. */
function watchMaps(isLost = (_url: string) => false): string[] {
  const asked: string[] = [];
  const { transport } = http;
  // An address is noted before its fate is decided, so lost requests are counted too. isLost is
  // asked anew for each request, which lets a test bring a map back midway by flipping a variable.
  http.transport = async (request) => {
    if (request.url.includes("map/rooms")) asked.push(request.url);
    return isLost(request.url) ? { ok: false, text: "" } : transport(request);
  };
  return asked;
}

/**
 * Clears the old rooms before the new ids are set and fetched. The tests place the first room
 * themselves afterwards.
 */
async function load(ids: number[]): Promise<void> {
  world().clearAllRooms();
  world().roomIds = ids;
  await world().vqMapMgr.loadAllMapResource(ids, world().lightSprite);
}

describe("the chain of rooms", () => {
  test("it fills itself to the limit; by id it reaches one more, and then the oldest gives way", async () => {
    await startOnMainScreen();
    const asked = watchMaps();
    await load(TOMB_LINES);
    expect(asked).toHaveLength(4); // six rooms of four files
    const scene = world();
    scene.addOneRoom(201);
    const chains = [placed()];
    for (const id of [204, 205]) {
      scene.addOneRoomByRoomId(id);
      chains.push(placed());
    }
    // Adding 201 brings 202 and 203 along, which is the limit of three. By id 204 makes four, and
    // 205 then pushes out 201.
    expect(chains).toEqual([
      [201, 202, 203],
      [201, 202, 203, 204],
      [202, 203, 204, 205],
    ]);
    // Room 201 was the first to be placed, so its objects must have gone with it.
    expect([...objects().worldObjects].some(({ mapIndex }) => mapIndex === 0)).toBe(false);

    await load(TOMB_LINES);
    scene.isLoopMap = true;
    scene.addOneRoom(201);
    // With the loop flag set the chain does not fill itself, so the one room stays alone.
    expect(placed()).toEqual([201]);
  });

  test("maps that come when those of another place are on their way give way to them", async () => {
    await startOnMainScreen();
    // Not awaited, so that the second load begins while this one is still under way.
    const late = load(WANTED);
    const next = load(TOMB_LINES);
    await expect(late).rejects.toThrow(Abandoned);
    await next;
    // No expectation follows: it is enough that the maps of the second load can be placed without
    // an error.
    world().addOneRoom(201);
  });

  test("in every land the road runs on from each room into the next", async () => {
    await startOnMainScreen();
    // Several rows may name the same map file. Keyed by file, the Map keeps the id of the last
    // such row, so each file is laid once.
    const lines = new Map(
      VQRoomTbl.rows.filter(({ file }) => /line/.test(file)).map((row) => [row.file, row.id]),
    );
    const ids = [...lines.values()];
    await load(ids);
    const map = world().vqMapMgr;
    const isRoad = (x: number, y: number) => map.getGridDataByTPos(x, y)?.gridType === 1;
    // Each room is examined right after it is placed, before the next one can push it out of the
    // chain.
    const crossings = ids.map((id) => {
      const { startTX, startTY, xGNum, yGNum } = map.addOneRoom(id);
      const columns = Array.from({ length: xGNum }, (_, at) => startTX + at);
      // Counts the columns in which the room's last two rows are both road. For a room of 20 rows
      // starting at row 0 these are rows 18 and 19.
      return columns.filter((x) => isRoad(x, startTY + yGNum - 2) && isRoad(x, startTY + yGNum - 1))
        .length;
    });
    expect(crossings).toEqual([0, ...ids.slice(1).map(() => 1)]);
    // The outline is a flat list of coordinates, so its last two numbers are the last point. It
    // must repeat the first, which closes the outline.
    const [outline] = map.getWholeMapArea();
    expect(outline.slice(-2)).toEqual(outline.slice(0, 2));
  });

  test("every tile's drawing has the size that its tile set gives", async () => {
    const tiles = mapFiles()
      .filter(([path]) => path.startsWith("map/tiles/"))
      .flatMap(([, text]) => (JSON.parse(text) as TiledTileSet).tiles);
    const wrong = [];
    for (const { image, type, imagewidth, imageheight } of tiles) {
      // Tiles with a type are puppets and are measured as such; the zeros for the others are never
      // compared.
      const { width, height } = type
        ? await tilePuppet(parseAddress(`map/tiles/${image}`))
        : { width: 0, height: 0 };
      const size = type
        ? [width, height]
        : (await tilePicture(parseAddress(`map/tiles/${image}.png`))).size;
      // Sizes are rounded before they are compared as text, so 127.6 by 64 passes for "128,64". A
      // drawing without a size counts as wrong as well.
      if (size?.map(Math.round).join() !== `${imagewidth},${imageheight}`) wrong.push(image);
    }
    // The count guards against an empty list of tiles, which would leave nothing wrong and pass
    // unnoticed.
    expect([tiles.length > 2000, wrong]).toEqual([true, []]);
  });

  test("of two shapes of a type the last counts; segments meet at their ends, parallels never", () => {
    const shape = (x: number) => ({
      type: "WorldObject_objectVolume",
      x,
      y: 1,
      polygon: [{ x: 1, y: 1 }],
    });
    const tile = {
      id: 3,
      image: "",
      imagewidth: 0,
      imageheight: 0,
      objectgroup: { objects: [shape(0), shape(5)] },
    };
    // The shape's offset is added to its point: the first gives 0 + 1, 1 + 1 and the second 5 + 1,
    // 1 + 1, so 6, 2 remains.
    expect(areasOf(3, [tile])).toEqual({ [TileMapTexAreaTypeEm.Alpha]: [6, 2] });
    // They touch at 4, 0, where the first segment's share is 1 and the second's is 0; both limits
    // are included.
    expect(lineIntersect(0, 0, 4, 0, 4, 0, 4, 4)).toMatchObject({ seg1: true, seg2: true });
    // These two even overlap between x 2 and x 4, but they are parallel, so the divisor is 0 and
    // no point is given.
    expect(lineIntersect(0, 0, 4, 0, 2, 0, 6, 0)).toBeUndefined();
    // Coming from x 9, the segment crosses the square at x 2 and x 0, with squared distances of 49
    // and 81. The nearer one wins, though its edge is not the first in the list.
    expect(polygonIntersect(9, 1, -9, 1, [0, 0, 2, 0, 2, 2, 0, 2])).toEqual({ x: 2, y: 1 });
  });
});

describe("the view", () => {
  test("a shake leaves it where it was, and it follows the hero only while it is told to", async () => {
    await startOnMainScreen();
    const { root } = world();
    // Rounded to hundredths to forgive tiny remainders. Adding 0 turns a negative zero into a
    // plain one, which toEqual would otherwise tell apart.
    const view = () =>
      [root.pivotX, root.pivotY, root.rotation].map((value) => Math.round(value * 100) + 0);
    const before = view();
    world().shake(3);
    clock.tick(100);
    expect(view()).not.toEqual(before);
    clock.tick(1000);
    world().useHeroMove = false;
    objects().getFirstHeroObj()?.setPos(0, 0);
    // One comparison settles both claims: the shake has died down, and the hero's jump to 0, 0 has
    // not dragged the view along.
    expect(view()).toEqual(before);
  });

  test("who stands behind a wall shows through, unless he is opaque", async () => {
    await startOnMainScreen();
    void buildChapter(chapter(WANTED[1])).then(() => world().setWorldLoaded());
    await until(() => world().isWorldLoaded);
    const map = world().vqMapMgr;
    // Columns and rows 0 to 9, row by row: entry 37 is column 7, row 3.
    const cells = Array.from({ length: 100 }, (_, at) => [at % 10, Math.floor(at / 10)]);
    const [x, y] = cells.find((cell) =>
      map
        .getGridDrawInfo(cell[0], cell[1])
        ?.some(({ texture }) => /wall\/\d\/[\d-]+\.png/.test(texture.url)),
    )!;
    // Whole numbers name a cell's upper corner, so half a step along both axes lands in its
    // middle.
    const behind = map.getPosByTileGridXY(x + 0.5, y + 0.5);
    const skin = { path: "dynamic/skin/dog/normal" };
    // Both stand on the same spot and differ only in the opaque flag, so nothing else can explain
    // different alphas.
    const figures = [skin, { ...skin, opaque: true }].map((one) =>
      objects().addOneObject({ skin: one }, behind.x, behind.y, 0),
    );
    world().moveMapByStagePos(behind.x, behind.y);
    await play();
    expect(figures.map(({ alpha }) => alpha)).toEqual([0.4, 1]);
  });

  test("the light's targets follow the stage's size, and no light outlives its maps", async () => {
    await startOnMainScreen();
    await untilRest();
    const { lightSprite } = world();
    // Remembered before the mode is entered anew: the same target must be used again, and the
    // number of lights must not grow.
    const [{ colorRT }, lights] = [{ ...lightSprite.ctx }, lightSprite.lights.length];
    tricks().enterNormal();
    await untilRest();
    expect([lightSprite.ctx.colorRT === colorRT, lightSprite.lights.length]).toEqual([
      true,
      lights,
    ]);
    const { width, height } = stage;
    // Registered before the size is changed, so the stage is restored even if an expectation below
    // fails.
    onTestFinished(() => void stage.setSize(width, height));
    stage.setSize(width, height + 240);
    await play();
    expect(lightSprite.ctx.lightRT?.height).toBe(height + 240);
    // An alpha of 0 is treated like one that was not given and becomes 1.
    expect(lightSprite.addLight("tx_lizi", { alpha: 0 }).cfg).toMatchObject({
      alpha: 1,
      scaleX: 1,
      x: 0,
    });
  });
});

describe("switching the mode", () => {
  test("of two quick switches only the second builds its rooms, and the cover lifts", async () => {
    await startOnMainScreen();
    // Leaves 0, 16 or 32 milliseconds between the switches, to catch the first one at different
    // stages of its work.
    for (const frames of [0, 1, 2]) {
      tricks().enterWithOtherUserDatas(chapter(WANTED[0]), []);
      await play(frames * 16);
      tricks().enterWithOtherUserDatas(chapter(WANTED[1]), [DC.selfVo]);
      await untilRest();
      // The first switch names no other player and the second names one, so two heroes show that
      // the second's data was used.
      expect([placed(), objects().getHeroObjs().length, worldMgr().isPaused]).toEqual([
        [WANTED[1]],
        2,
        false,
      ]);
    }
  });

  test("a scene that is chosen while the cover fades is built behind it too", async () => {
    await startOnMainScreen();
    tricks().enterNormal();
    const cover = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQExploreLoadingView.uiName),
    );
    await until(() => cover.isLifting);
    await play(50);
    const covered: unknown[] = [];
    // Reads the cover at the very moment of the event, since it may begin to fade again right
    // after. Full alpha and touchable mean that it hides the scene and takes the touches.
    E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, null, () =>
      covered.push(cover.ui.alpha, cover.ui.touchable),
    );
    tricks().enterNormal();
    await until(() => covered.length > 0);
    expect(covered).toEqual([1, true]);
    await until(() => world().isWorldLoaded && !isCovered());
  });

  test("a map that stays away is told, and tried again until it comes", async () => {
    await startOnMainScreen();
    vi.spyOn(console, "warn").mockImplementation(() => {});
    let isLost = true;
    watchMaps((url) => isLost && url.includes("wanted"));
    tricks().enterWithOtherUserDatas(chapter(WANTED[0]), []);
    await until("地图没能加载出来，正在重试");
    await play(4000);
    // After four seconds of trying the world is still not loaded, yet the cover is no longer up.
    expect([world().isWorldLoaded, isCovered()]).toEqual([false, false]);
    isLost = false;
    await until(() => world().isWorldLoaded);
    expect(placed()).toEqual([WANTED[0]]);
  });

  test("the big world holds the fight state and hides its entrance from its first map to its last; no dungeon or boss's room bears the chapter's name", async () => {
    const { main } = await startOnMainScreen();
    // First whether the fight state is held, then whether the mini map and the progress bar are
    // both visible.
    const state = () => [
      !!DC.getBoardVal(enumBlackboard.FightReadyState),
      main.ui.m_miniMap.internalVisible && main.ui.m_exploreProgressBar.internalVisible,
    ];
    tricks().enterBigWorldTinyMap(114);
    await untilRest();
    const states = [state(), placed()];
    tricks().enterBigWorldTinyMapBoom(chapter(WANTED[0]));
    states.push(state());
    tricks().enterWithOtherUserDatas(chapter(WANTED[0]), []);
    states.push(state());
    tricks().enterNormal();
    // In order: the first map's state, its room, the second map's state, and that of the dungeon.
    // The chapter's displays return only with the normal mode, which is compared last.
    const elsewhere = [[true, false], [12801], [true, false], [false, false]];
    expect([...states, state()]).toEqual([...elsewhere, [false, true]]);
  });

  test("the guild's map data starts nothing once the player has gone elsewhere", async () => {
    await startOnMainScreen();
    const starts = vi.spyOn(FakePlaySLGMgr.ins, "play");
    tricks().enterGuildTinyWorld();
    tricks().enterNormal();
    // Plays the guild's answer arriving late, when the normal mode has already been entered.
    E.ins.event(EventName.VQ_SLG_GET_SLGINFO_SUCCESS);
    await untilRest();
    expect([starts.mock.calls.length, tricks().trickType]).toEqual([0, FakeTricksTypeEm.HangChook]);
  });

  test.each([0, 1])(
    "with %i runs left the labyrinth is asked for as often",
    async (canFightCount) => {
      await startOnMainScreen();
      Object.assign(DC.selfVo.vq_rogueData, { isEnd: true, canFightCount });
      // Keeps the messages from going out while reporting success, so the calls can be counted.
      const sent = vi.spyOn(GSMIns, "sendServer").mockReturnValue(true);
      tricks().enterRogue(7);
      // Counted before any time passes, so the request must be sent within the call itself. Other
      // kinds of message are left out.
      const asked = sent.mock.calls.filter(([record]) => record instanceof VQ_RogueEnter_Msg);
      await play();
      expect([asked.length, textsOnScreen().includes("今天打完了")]).toEqual([
        canFightCount,
        !canFightCount,
      ]);
    },
  );
});
