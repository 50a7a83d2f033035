import {
  clamp,
  clock,
  DisplayNode,
  Handler,
  NodeEvent,
  Picture,
  Point,
  Rectangle,
  resources,
  stage,
} from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { LayerManager } from "../../../manager/LayerManager";
import { VQCameraShakeTbl, VQRoomTbl } from "../../../tbl";
import type { WeaponSlots } from "../../../utils/VQViewUtils/players";
import { type Camera, createCamera, shakeCamera, updateCamera } from "../../combat/core/camera";
import { type Light, LightSprite } from "../../combat/core/light-sprite";
import { FakeWorldLayerTypeEm } from "../FakeWorldDefines";
import { FakeLightLinkMgr } from "../mgr/FakeLightLinkMgr";
import { FakeWorldResMgr } from "../mgr/FakeWorldResMgr";
import { VQClearUnuseTexture } from "../mgr/VQClearUnuseTexture";
import { objects, tricks, worldMgr } from "../scope";
import { createRoomObjects } from "../script/createRoomObjects";
import type { WorldObject } from "../worldObject/WorldObject";
import type { WorldObjectData } from "../worldObject/WorldObjectData";
import { climates, landOf } from "./climates";
import { drawAreas } from "./drawAreas";
import { FigureLayer } from "./FigureLayer";
import { dogData, heroData, type HeroRecord } from "./heroes";
import { IconBubbles } from "./IconBubbles";
import { rememberRoom } from "./paintAhead";
import { Scenery } from "./Scenery";
import { VQMapMgr } from "./VQMapMgr";

const MAX_ROOM_NUM = 3;
/** The lantern that the hero carries, and its height over his feet. */
const LANTERN = { url: "light/amber.png", alpha: 0.14, scaleX: 1.25, scaleY: 1.5, speed: 0.6 };
const LANTERN_HEIGHT = 60;
/** Its shine on the ground lies under the figures, and so leaves their colours clear. */
const POOL = { alpha: 0.36, scale: 1.15 };
/** Behind whom he follows: so far that his title lies on nobody. */
const HERO_HEEL = 250;
/** In rooms the view's focus lies above the screen's middle, between the head bar and the task line. */
const FOCUS_LIFT = 70;

/** The scene behind the main screen: a chain of rooms, its layers and its camera. Every play mode uses it. */
export class FakeWorld {
  readonly vqMapMgr = VQMapMgr.ins;
  readonly lightSprite = new LightSprite();
  /** Its scale is the zoom, its pivot the point of the world in the middle of the screen. */
  readonly root = new DisplayNode();
  readonly camera: Camera = createCamera(0, 0, 0, 0, stage.width, stage.height, {
    angleMax: zvCfg.shakeAngleMax,
    xOffsetMax: zvCfg.shakeXOffsetMax,
    yOffsetMax: zvCfg.shakeYOffsetMax,
    noiseFadeSpeed: zvCfg.noiseFadeSpeed,
    noiseFrequency: zvCfg.noiseFrequency,
  });
  /** Inside it objects are shown and updated. */
  readonly visibleCheckAreaRect = new Rectangle();

  /** A mode sets these three before it adds rooms. */
  isLoopMap = false;
  maxRoomNum = MAX_ROOM_NUM;
  roomIds: number[] = [];
  /** The view follows the hero. */
  useHeroMove = true;
  /** The zoom that the room table gives the rooms. */
  defaultRootScale = 1;
  _curCreateRoomGroupIdIndex = 0;
  _isShowAreaDebug = false;

  private _isWorldLoaded = false;
  private _isCreateHero = false;
  private readonly _mapLayers: DisplayNode[] = [];
  private readonly figures = new FigureLayer();
  /** What of the world is on the screen. */
  private readonly view = new Rectangle();
  private readonly bubbles: IconBubbles;
  private scenery: Scenery | undefined = undefined;
  private land = "";
  private lantern: Light | undefined = undefined;
  private readonly pool = new Picture();
  /** What the shake has added to the view. */
  private readonly shaken = new Point();

  constructor() {
    this.createMapLayer();
    this.bubbles = new IconBubbles(this.getLayer(FakeWorldLayerTypeEm.PopInfo));
    this.fit();
    stage.on(NodeEvent.RESIZE, this, this.fit);
    clock.on("end", this, this.beforeDrawing);
  }

  get isWorldLoaded(): boolean {
    return this._isWorldLoaded;
  }

  get isCreateHero(): boolean {
    return this._isCreateHero;
  }

  get isShown(): boolean {
    return this.lightSprite.visible;
  }

  update(dt: number): void {
    if (!this._isWorldLoaded) return;
    this.updateCamera(dt);
    this.updateMapAndObjects(dt);
    this.updateBg(dt);
    this.updateIconBubbles(dt);
    tricks().update(dt);
    game.FakeRogueMgr?.ins.update(dt);
    if (this._isShowAreaDebug) drawAreas(this.getLayer(FakeWorldLayerTypeEm.PopInfo).graphics);
    FakeWorldResMgr.update(dt);
    game.FakePlaySLGMgr?.ins.update(dt);
    this.vqMapMgr.lastDrawMapCheckRect.isSetTo = false;
  }

  /** Draws the map and shows the objects for the view as it is now. No time passes. */
  forceUpdate(): void {
    this.updateCamera(0);
    this.vqMapMgr.invalidate();
    this.vqMapMgr.update(0, this.camera, this.getLayer(FakeWorldLayerTypeEm.Map));
    this.measureVisibleArea();
    for (const object of objects().worldObjects) objects().updateSkinObjVis(object);
  }

  /** Draws the map ahead for so much of the view's height, so that the rest is less work. */
  drawMiddle(share: number): void {
    this.updateCamera(0);
    const viewportHeight = this.camera.viewportHeight * share;
    const layer = this.getLayer(FakeWorldLayerTypeEm.Map);
    this.vqMapMgr.update(0, { ...this.camera, viewportHeight }, layer);
  }

  show(visible: boolean): void {
    this.lightSprite.visible = visible;
  }

  getLayer(type: FakeWorldLayerTypeEm): DisplayNode {
    return this._mapLayers[type];
  }

  nextRoomIndex(): number {
    return this.vqMapMgr.nextRoomIndex;
  }

  /** The rooms after it follow, up to the limit. */
  addOneRoom(roomId: number): void {
    const room = this.vqMapMgr.addOneRoom(roomId);
    this.boundCamera();
    createRoomObjects(room);
    this.checkAddNextRoom(room.nextIndex);
  }

  /** Beyond the limit the oldest room gives way first, so the chain reaches one room more. */
  addOneRoomByRoomId(roomId: number): void {
    if (this.vqMapMgr.curRoomNum > this.maxRoomNum) this.removeOneRoom();
    this.addOneRoom(roomId);
  }

  checkAddNextRoom(index: number): void {
    const roomId: number | undefined = this.roomIds[index];
    if (this.isLoopMap || roomId === undefined) return;
    if (this.vqMapMgr.curRoomNum < this.maxRoomNum) this.addOneRoom(roomId);
  }

  /** The oldest, with its objects. */
  removeOneRoom(): void {
    const [oldest] = this.vqMapMgr.placedRooms;
    if (!oldest) return;
    objects().removeObjectsByMapIndex(oldest.index);
    this.vqMapMgr.removeOneRoom();
    VQClearUnuseTexture();
    this.boundCamera();
  }

  /** The maps themselves go with the next load. */
  clearAllRooms(): void {
    this.clearIconBubbles();
    this._curCreateRoomGroupIdIndex = 0;
    this._isCreateHero = this._isWorldLoaded = false;
    this.useHeroMove = true;
    this.camera.shakePower = 0;
    this.root.rotation = 0;
    this.shaken.setTo(0, 0);
    this.setRootScale(this.defaultRootScale);
    objects().clear();
    this.pool.source = "";
    this.roomIds = [];
    this.clearBg();
    game.FakeRogueMgr?.ins.clear();
    FakeLightLinkMgr.clear();
    this.visibleCheckAreaRect.setTo(0, 0, 0, 0);
    game.FakePlayImmortalModeMgr?.ins.clear();
    game.FakePlayRichMgr?.ins.clear();
    game.FakePlaySLGMgr?.ins.clear();
    game.FakePlaySquareMgr?.ins.clear();
  }

  /** The deep, the dark and the zoom of a room's land. Without it the scene lies in broad daylight. */
  createBg(roomId: number): void {
    this.clearBg();
    const row = VQRoomTbl.getCfg(roomId);
    if (!row) return;
    this.setRootScale((this.defaultRootScale = row.scale || 1));
    const land = landOf(row);
    const climate = climates[land];
    if (!climate) return;
    // Nothing of the land that he has left will be seen for a long time.
    if (this.land && land !== this.land) resources.releaseUnused();
    this.land = land;
    rememberRoom(roomId);
    this.scenery = new Scenery(land, climate, row);
    this.lightSprite.addChildAt(this.scenery.deep, 0);
    this.lightSprite.onScreen.addChild(this.scenery.air);
    this.lightSprite.ambient = climate.ambient;
    this.focus();
  }

  /** The player's hero comes first, and the view follows him. The others walk in a line behind his dog. */
  async addSelfHeroAndDogPlayer(
    x: number,
    y: number,
    otherDatas: readonly HeroRecord[] = [],
  ): Promise<void> {
    const mapIndex = this.vqMapMgr.placedRooms[0]?.index ?? 0;
    const add = (data: WorldObjectData) => objects().addOneObject(data, x, y, mapIndex);
    const hero = add(this.getOneDogPlayerComps(DC.selfVo)[0]);
    hero.petObjId = add(dogData(hero.id)).id;
    let followObjId = hero.petObjId;
    for (const record of otherDatas) {
      const follow = { followObjId, heel: HERO_HEEL };
      followObjId = add({ ...this.getOneDogPlayerComps(record)[0], follow }).id;
    }

    this.lantern = this.lightSprite.addLight(LANTERN.url, LANTERN);
    this.vqMapMgr.addAlwaysLight(this.lantern);
    this.pool.source = LANTERN.url;
    hero.registerRefreshCompHandler("pos", new Handler(this, this.onHeroPosChanged));
    this.onHeroPosChanged(x, y);
  }

  getOneDogPlayerComps(data: HeroRecord): [WorldObjectData, WeaponSlots] {
    const [comps, weapon] = heroData(data);
    FakeWorldResMgr.addPreloadResPath(comps.skin?.path ?? "");
    this._isCreateHero = true;
    return [comps, weapon];
  }

  setWorldLoaded(): void {
    if (this._isWorldLoaded) return;
    FakeLightLinkMgr.createSomeLightLinks();
    this._isWorldLoaded = true;
    worldMgr().resume();
    E.ins.event(EventName.VQ_STICK_AND_KNIFE_EFFECT);
    this.worldInit();
  }

  onHeroPosChanged(x: number, y: number): void {
    if (this.lantern) [this.lantern.x, this.lantern.y] = [x, y - LANTERN_HEIGHT];
    this.pool.setXY(x, y);
    const hero = objects().getFirstHeroObj();
    if (this.useHeroMove && hero) this.moveMapByStagePos(hero.x, hero.y);
  }

  /** Brings a point of the world to the middle of the screen; never one outside the rooms. */
  moveMapByStagePos(x: number, y: number): void {
    const { minX, minY, maxX, maxY } = this.camera;
    this.root.setPivot(clamp(x, minX, maxX) + this.shaken.x, clamp(y, minY, maxY) + this.shaken.y);
  }

  setRootScale(scale: number): void {
    this.root.setScale(scale);
  }

  setTimeScale(_scale: number): void {
    objects().markTimeScaleDirty();
  }

  /** By a row of the camera-shake table. */
  shake(rowId: number): void {
    const row = VQCameraShakeTbl.getCfg(rowId);
    if (row) shakeCamera(this.camera, row.shakePower, row);
  }

  addIconBubble(object: WorldObject, iconUrl: string, seconds: number): void {
    this.bubbles.add(object, iconUrl, seconds);
  }

  updateIconBubbles(dt: number): void {
    this.bubbles.update(dt);
  }

  clearIconBubbles(): void {
    this.bubbles.clear();
  }

  private createMapLayer(): void {
    const { lightSprite, root } = this;
    LayerManager.init();
    LayerManager.fightLayer.mapLayer.addChild(lightSprite);
    lightSprite.mapRoot = lightSprite.addChild(root);
    root.isBatchedApart = true;
    for (let type = FakeWorldLayerTypeEm.Min; type < FakeWorldLayerTypeEm.Max; type++)
      this._mapLayers.push(
        root.addChild(type === FakeWorldLayerTypeEm.Object ? this.figures : new DisplayNode()),
      );
    this.getLayer(FakeWorldLayerTypeEm.Light).addChild(lightSprite.overlay);
    this.getLayer(FakeWorldLayerTypeEm.Shadow).addChild(this.pool).setScale(POOL.scale);
    this.pool.anchorX = this.pool.anchorY = 0.5;
    this.pool.alpha = POOL.alpha;
  }

  private fit(): void {
    this.focus();
    this.scenery?.fit();
  }

  private focus(): void {
    const lift = this.scenery ? FOCUS_LIFT : 0;
    this.camera.viewportWidth = stage.width;
    this.camera.viewportHeight = stage.height + 2 * lift;
    this.root.setXY(stage.width / 2, stage.height / 2 - lift);
  }

  /** The first picture is asked for before the cover lifts, which waits until it is drawn. */
  private worldInit(): void {
    tricks().onWorldLoaded();
    this.forceUpdate();
    E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
  }

  private boundCamera(): void {
    const { x, y, right, bottom } = this.vqMapMgr.mapRect;
    Object.assign(this.camera, { minX: x, minY: y, maxX: right, maxY: bottom });
  }

  /** The camera only mirrors the root, and adds its shake. */
  private updateCamera(dt: number): void {
    const { camera, root, shaken } = this;
    const [x, y] = [root.pivotX - shaken.x, root.pivotY - shaken.y];
    const shakes = camera.shakePower > 0;
    if (shakes) updateCamera(camera, dt);
    camera.scale = camera.targetScale = root.scaleX;
    camera.x = camera.targetX = x;
    camera.y = camera.targetY = y;
    if (!shakes) return;
    // The shake's last frame leaves the view where it found it.
    const share = camera.shakePower > 0 ? 1 : 0;
    root.rotation = camera.angle * share;
    shaken.setTo(camera.offsetX * share, camera.offsetY * share);
    this.moveMapByStagePos(x, y);
  }

  private updateMapAndObjects(dt: number): void {
    this.vqMapMgr.update(dt, this.camera, this.getLayer(FakeWorldLayerTypeEm.Map));
    const hasChanged = this.vqMapMgr.lastDrawMapCheckRect.isSetTo;
    if (hasChanged) this.measureVisibleArea();
    objects().update(dt, hasChanged);
  }

  /** Twice the view, so that what stands just outside it goes on running. */
  private measureVisibleArea(): void {
    const { x, y, scale, viewportWidth, viewportHeight } = this.camera;
    const [width, height] = [viewportWidth / scale, viewportHeight / scale];
    this.visibleCheckAreaRect.setTo(x - width, y - height, width * 2, height * 2);
  }

  private updateBg(dt: number): void {
    this.scenery?.drift(dt);
  }

  /** After everything that may move the view. */
  private beforeDrawing(): void {
    if (!this.lightSprite.isShowing) return;
    const { x, y, pivotX, pivotY, scale } = this.root;
    this.view.setTo(
      pivotX - x / scale,
      pivotY - y / scale,
      stage.width / scale,
      stage.height / scale,
    );
    this.figures.arrange(this.view);
    this.scenery?.show(pivotX, pivotY);
  }

  private clearBg(): void {
    this.scenery?.dispose();
    this.scenery = this.lightSprite.ambient = undefined;
    this.focus();
  }
}
