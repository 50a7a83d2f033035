/*
 * Plays a short scene once: the list of floors scrolls down to the last layer of one part of the
 * tomb, its door opens, the list returns to the top with the hero on his floor, and the view
 * closes. onEnable builds the floors and starts the clock; from then on each step is set off by
 * the end of the one before. Both scrolls end in onScrollEnd, and _down tells them apart. While
 * the list moves, a check on each frame clears the clouds.
 */
import { type Skeleton, timer } from "../../../../engine";
import { type FloorItem, tombArt, UI_VQRoyalCemeteryView } from "../../../res/ui/VQAncientTomb";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQAncientTombSettingTbl as Settings } from "../../tbl";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { holdPopups } from "../popup/besidePopups";

const [CLOUD_SOUND, DOOR_SOUND, MAP_SOUND] = [30011, 30012, 30013];
/**
 * The pause before the descent starts.
 */
const INTRO_MS = 1000;
const RETURN_MS = 500;
/** The hero is seen on his floor before the layers come. */
const REST_MS = 1400;
/** At this height of the list a floor loses its cloud. */
const WATCHED = 0.7;
const HERO_SCALE = 1.1;
/** Above the layers: the gate and the hall. */
const ABOVE = ["陵门", "前殿"];

/** The way down to the last layer of one part of the tomb, and back to where it begins. */
export class VQRoyalCemeteryView extends FUIBase<UI_VQRoyalCemeteryView> {
  static override ui = UI_VQRoyalCemeteryView;
  override blockOther = true;

  /**
   * Index of the first real layer, after the two names in ABOVE. Floors from here on begin dark,
   * clouded and with closed doors.
   */
  readonly _startCloudIndex = 2;
  _scrollIndex = 0;
  _down = true;
  /**
   * Floors whose cloud has begun to clear. They are entered when the transition starts, not when
   * it ends, so the next frame doesn't start it again, nor does the way back up.
   */
  readonly _recordPlayIndex = new Set<number>();
  _cellH = 0;
  _cloudAniDura = 0;

  private _heroSpine: Skeleton[] = [];
  private names: string[] = [];

  showHeroSpine(): void {
    const second = this.ui.m_list.cellAt(1);
    if (second)
      void showLocalPlayer(second.m_hero, HERO_SCALE).then((figures) => {
        // The figures may arrive at any point of the scene. During the descent they are taken off
        // and kept for returnToTop; if the return has already begun, they are placed at once.
        if (this.destroyed) return;
        this._heroSpine = figures;
        if (this._down) for (const figure of figures) figure.removeFromParent();
        else this.placeHero();
      });
    timer.once(INTRO_MS, this, () => {
      this.ui.m_list.on("scrollEnd", this, this.onScrollEnd);
      timer.frameLoop(1, this, this.onListScrollCheck);
      this.scrollList();
    });
  }

  scrollList(): void {
    // Half a cloud's length for each floor, in milliseconds: 0.8 seconds and index 7 give 2800.
    this.scrollTo(this._scrollIndex, this._cloudAniDura * this._scrollIndex * 0.5 * 1000);
  }

  onListScrollCheck(): void {
    const { m_list } = this.ui;
    const height = m_list.height;
    // Finds the floor at the watched height. With floors 400 high, a list 1000 high and posY at
    // 300, (300 + 700) / 400 is 2.5, so floor 2.
    const index = Math.floor((m_list.scrollPane.posY + WATCHED * height) / this._cellH);
    const cell = m_list.cellAt(index);
    if (!cell) return;
    const hasCleared = this._recordPlayIndex.has(index);
    cell.m_cloudShown.selectedIndex = index < this._startCloudIndex ? 0 : 1;
    const isClouded = index >= this._startCloudIndex && !hasCleared;
    cell.m_cloudLook.selectedPage = isClouded ? "clouded" : "cleared";
    // The last name, 更深处, is left out, so what lies deeper stays under its cloud.
    if (hasCleared || index === this.names.length - 1) return;
    this._recordPlayIndex.add(index);
    cell.m_t_cloud.play(() => (cell.m_cloudLook.selectedPage = "cleared"));
    SoundUtils.ins.playSoundById(CLOUD_SOUND);
  }

  setTargetFloorDoorState(cell: FloorItem): void {
    cell.m_t_door.setHook("open", () => (cell.m_doorState.selectedPage = "open"));
    // The way back waits for the whole door transition, while the hook above switches the state in
    // the midst of it.
    cell.m_t_door.play(() => this.returnToTop());
    SoundUtils.ins.playSoundById(DOOR_SOUND);
  }

  override onAwake(): void {
    this.ui.m_btn_skip.onClick(this, this.onClosePanel);
    this.ui.m_list.itemRenderer = (index, cell) => this.renderFloor(index, cell);
  }

  override onEnable(stage = 0): void {
    holdPopups(this);
    const ends = Settings.node ?? [];
    // Each entry of node is the last layer of a part, so a part begins one after the end before
    // it. With ends of 6 and 12, stage 0 covers 1 to 6 and stage 1 covers 7 to 12. Without an end
    // of its own, a part has just one layer.
    const first = (ends[stage - 1] ?? 0) + 1;
    const last = ends[stage] ?? first;
    const layers = Array.from({ length: last - first + 1 }, (_, at) => `第${first + at}层`);
    this.names = [...ABOVE, ...layers, "更深处"];
    // The last layer proper, one before 更深处. Six layers make nine names and a target of 7.
    this._scrollIndex = this.names.length - 2;
    this.ui.m_notice.title = `第${first}层到第${last}层`;
    // Needs the names, which the renderer reads, and must come before the height is measured
    // below, as that takes a rendered cell.
    this.ui.m_list.numItems = this.names.length;
    const top = this.ui.m_list.cellAt(0);
    this._cellH = top?.height ?? 1;
    this._cloudAniDura = CLOUD_SECONDS;
    SoundUtils.ins.playSoundById(MAP_SOUND);
    this.showHeroSpine();
  }

  /** It plays once. */
  protected override redraw(): void {}

  override onDestroy(): void {
    // During the descent the figures hang on no parent, so they are destroyed here by hand.
    for (const figure of this._heroSpine) figure.destroy();
  }

  private onScrollEnd(): void {
    const target = this.ui.m_list.cellAt(this._scrollIndex);
    if (this._down && target) this.setTargetFloorDoorState(target);
    else timer.once(REST_MS, this, this.onClosePanel);
  }

  private returnToTop(): void {
    // Set before the scroll below, whose end would otherwise open the door a second time.
    this._down = false;
    const { m_list } = this.ui;
    for (let index = this.names.length - 2; index >= 0; index--) {
      const cell = m_list.cellAt(index);
      // The gate, the hall and the first layer, where the hero stands, are left open; the target's
      // door is shut again. Floors without a cell at the moment are passed over.
      if (cell) cell.m_doorState.selectedPage = index <= this._startCloudIndex ? "open" : "closed";
    }
    this.placeHero();
    this.scrollTo(1, RETURN_MS);
  }

  private placeHero(): void {
    // Does nothing while the figures are still loading; showHeroSpine calls it again once they are
    // there.
    const place = this.ui.m_list.cellAt(this._startCloudIndex)?.m_hero;
    if (place) for (const figure of this._heroSpine) place.addChild(figure);
  }

  private scrollTo(floor: number, ms: number): void {
    const { m_list } = this.ui;
    m_list.scrollPane.scrollMs = ms;
    // As far up as it goes: at the foot of a tall screen the last layer would keep its cloud.
    m_list.scrollToView(floor, true, true);
  }

  /**
   * Gives a floor its look before the descent. The picture alternates with the index: floor 3
   * takes hall_dark_1.
   */
  private renderFloor(index: number, cell: FloorItem): void {
    const isCloudy = index >= this._startCloudIndex;
    cell.m_bg.url = tombArt(`hall_${isCloudy ? "dark" : "lit"}_${index % 2}`);
    cell.m_title.title = this.names[index];
    cell.m_doorState.selectedPage = isCloudy ? "closed" : "open";
    cell.m_cloudShown.selectedIndex = isCloudy ? 1 : 0;
    cell.m_cloudLook.selectedPage = isCloudy ? "clouded" : "cleared";
  }
}

/** As long as the transition of a cloud. */
const CLOUD_SECONDS = 0.8;
