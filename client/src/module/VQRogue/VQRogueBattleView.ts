/*
 * Lays the run's controls over the scene: joystick, health, stats, the boss's bar and a small map
 * that slides under a fixed middle, so the hero's marker stays in the centre. Stats and health
 * come from FakeRogueObjStatMgr, rooms from FakeRogueMgr, and progress from the player's run
 * record. The map's state is the markers by object id, the hero's marker with its two handlers,
 * and the lit room. A redraw has to clear these before it builds them again. The main screen is
 * hidden when the view awakes and brought back when it is destroyed.
 */
import { Handler, stage, timer, type UIComponent } from "../../../../engine";
import { StatType } from "../../../message/enums";
import {
  rogueArt,
  type RogueHeroMarker,
  type RogueMarker,
  UI_RogueHeroMarker,
  UI_RogueMarker,
  UI_VQRogueBattleView,
} from "../../../res/ui/VQRogue";
import { signURL } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQHeadTbl, VQRogueChapterTbl } from "../../tbl";
import { WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";
import { FakeJoyStickMgr } from "../fakeWorld/mgr/FakeJoyStickMgr";
import { FakeRogueMgr } from "../fakeWorld/mgr/FakeRogueMgr";
import { FakeRogueObjStatMgr } from "../fakeWorld/mgr/FakeRogueObjStatMgr";
import { Utils } from "../../utils/Utils";
import { MainViewState } from "../../VQDefines";
import { objects } from "../fakeWorld/scope";
import type { WorldObject } from "../fakeWorld/worldObject/WorldObject";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";

/** From the world to the tiny map. */
const MAP_SCALE = 0.11;
const BOSS_BARS = 5;
const ROOM = { fill: "#2A5F78D0", lit: "#D89A60", line: "#F0BC4E" };
/**
 * Only the remainder of the player's head number is looked up in the head table: 30012 gives 12.
 */
const HEAD_STEP = 10_000;
const GAINS = [
  { sign: "attack", stat: StatType.ATK },
  { sign: "defence", stat: StatType.DEF },
  { sign: "life", stat: StatType.HP },
];
/** The mark of each kind of map object. */
const MARKS: Partial<Record<string, string>> = {
  fakeRogueBattle: "legend_monster",
  fakeRogueBossBattle: "legend_boss",
  rogueAltar: "legend_reward",
  rogueBoon: "legend_boon",
  rogueDoor: "legend_door",
  rogueRecover: "legend_recover",
  rogueTrap: "legend_trap",
  rogueNewBoon: "legend_newBoon",
};

/** What lies over the scene while the hero walks the labyrinth. */
export class VQRogueBattleView extends FUIBase<UI_VQRogueBattleView> {
  static override ui = UI_VQRogueBattleView;
  protected override readonly follows = [EventName.ON_PLAYER_LV_UP];

  /** By the id of the world's object. */
  private readonly markers = new Map<number, RogueMarker>();
  private heroMarker: RogueHeroMarker | undefined;
  /**
   * The very array out of mapArea, so that rooms can be compared by identity; undefined while he
   * stands in none.
   */
  private room: readonly number[] | undefined;
  /**
   * The frame's own horizontal scale, read before it is first turned.
   */
  private _initScaleX = 1;
  /** They follow his place and his life. */
  private heroHandlers: Handler[] = [];

  /** A floor has changed: the map is drawn anew. */
  refreshObjs(): void {
    // This goes first: addMarker skips ids that it still holds, and a second hero marker would be
    // laid over the old one with its handlers still registered.
    this.clearMap();
    this.initTinyMap();
    this.refreshBoonAddList();
  }

  /**
   * The boss's life is cut into five bars laid over each other. With 610 of 1000 each bar holds
   * 200, four are left, and the top one shows 610 - 600 = 10. At exactly 400 the second bar is
   * full, not the third one empty. At 0 the value is set to 0 outright, since the formula would
   * give a full bar.
   */
  dealBossHpBar(curHp: number, totalHp: number): void {
    const { m_bossHp, m_bossCount } = this.ui;
    const each = totalHp / BOSS_BARS;
    const left = Math.ceil(curHp / each);
    m_bossHp.set({ max: each, value: left > 0 ? curHp - each * (left - 1) : 0 });
    m_bossCount.text = `X${left}`;
  }

  setBossHpBarVis(visible: boolean): void {
    this.ui.m_bossBar.visible = visible;
  }

  /** The way down shows once the floor's boss is beaten. */
  initPort(): void {
    // Only the first exit gets a mark. Another call adds no second one, as its id is already held.
    const port = objects().getOneObjectById(objects().rogueExitPorts[0]);
    if (port && DC.selfVo.vq_rogueData.boss) this.addMarker(port, "legend_stairs");
  }

  refreshBoonAddList(): void {
    const { ui } = this;
    const stats = FakeRogueObjStatMgr.ins;
    ui.m_boonAdd.setData(GAINS, ({ sign, stat }, row) => {
      row.m_sign.icon = signURL(sign);
      row.m_title.text = `+${stats.getAttrChangeValue(stat)}`;
    });
    ui.m_atk.text = String(stats.getAttrCurValue(StatType.ATK));
    ui.m_def.text = String(stats.getAttrCurValue(StatType.DEF));
    this.refreshHeroHp();
  }

  /**
   * The hero's marker comes last, because making it ends in onHeroMove, which shifts the finished
   * layers into place.
   */
  initTinyMap(): void {
    const { ui } = this;
    const { curRogueChapterId } = DC.selfVo.vq_rogueData;
    ui.m_floor.title = VQRogueChapterTbl.getCfg(curRogueChapterId)?.name ?? "";
    this.drawRooms();
    this.initObj();
    this.initPort();
    this.initHeroMarker();
  }

  /**
   * Both layers are shifted against him. At world x 1000 his marker lies at 110 in its layer; in a
   * frame 200 wide the shift is 100 - 110 = -10, which brings it to 100, the middle.
   */
  onHeroMove(): void {
    const hero = objects().getFirstHeroObj();
    if (!hero || !this.heroMarker) return;
    const { m_tinyMap, m_mapLayer, m_markLayer } = this.ui;
    const [x, y] = [hero.x * MAP_SCALE, hero.y * MAP_SCALE];
    const shift = { x: m_tinyMap.width / 2 - x, y: m_tinyMap.height / 2 - y };
    m_mapLayer.set(shift);
    m_markLayer.set(shift);
    center(this.heroMarker, x, y);
    // The rooms are painted again only when he crosses into another one, not on every step.
    if (this.room !== roomAt(hero)) this.drawRooms();
    this.setHeroFacing(hero.dir);
  }

  /** The one that he is in is lit. */
  private drawRooms(): void {
    const { graphics } = this.ui.m_mapLayer;
    const hero = objects().getFirstHeroObj();
    // Noted here for onHeroMove to compare with. Without a hero no room is lit.
    this.room = hero && roomAt(hero);
    graphics.clear();
    for (const area of FakeRogueMgr.ins.mapArea) {
      const scaled = area.map((length) => length * MAP_SCALE);
      graphics.drawPoly(scaled, area === this.room ? ROOM.lit : ROOM.fill, ROOM.line, 3);
    }
  }

  /** The frame looks right as it is drawn. */
  setHeroFacing(dir: WorldObjectDirEm): void {
    // The sign is put on the stored scale, not on the present one, so repeated calls with one
    // direction do not flip the frame back and forth.
    const isLeft = dir === WorldObjectDirEm.LeftUp || dir === WorldObjectDirEm.LeftDown;
    if (this.heroMarker)
      this.heroMarker.m_frame.scaleX = isLeft ? -this._initScaleX : this._initScaleX;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    FakeJoyStickMgr.init(ui.m_joystick);
    ui.m_btn_boon.onClick(this, this.onClickBoon);
    ui.m_btn_exit.onClick(this, this.onClickExit);
    this.redraw();
    showMainView(false);
    this.refreshBoonAddList();
    this.initTinyMap();
  }

  override onEnable(): void {
    VQAutoExploreMgr.ins.setPause(true, this.ui.name);
    // After a fight beside somebody who has let him in, the main screen would come back over the scene.
    E.ins.on(EventName.VQ_END_FIGHT, this, () => timer.callLater(this, () => showMainView(false)));
    E.ins.on(EventName.VQ_ROGUE_BOON_OFFERED, this, (ids, pick) => {
      // The thumb is still on the stick, and would lead him into a fight behind the choice.
      for (const { id } of stage.input.touches) stage.input.cancel(id);
      // The ids and the callback are passed on as they came; the choice view calls pick with the
      // tapped place.
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRogueBoonSelectView, {
        args: [ids, pick],
        showAni: enumWindowAniType.Scale,
      });
    });
  }

  /** The run goes on, only the player may be somebody else by now. */
  protected override redraw(): void {
    this.ui.m_head.showSelfHeadIcon();
    this.ui.m_name.text = DC.selfVo.nickname;
  }

  override onDestroy(): void {
    this.clearMap();
    FakeJoyStickMgr.clear();
    showMainView(true);
  }

  private onClickBoon(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRogueBoonListView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  /**
   * Going out leaves the run open, so the door then offers to go on with it.
   */
  private onClickExit(): void {
    askToConfirm("先出去歇歇？迷阵会记着你走到哪儿了。", () => FakeRogueMgr.ins.goOut());
  }

  private refreshHeroHp(): void {
    const { hp, hpMax } = FakeRogueObjStatMgr.ins.heroPower;
    this.ui.m_hpBar.set({ max: hpMax, value: hp });
  }

  private initObj(): void {
    for (const object of objects().worldObjects) {
      // Objects without a kind, or of a kind that MARKS lacks, get no mark, and neither do those
      // already dealt with.
      const { isAliveInRogue, rogueKind = "" } = object.data;
      const mark = MARKS[rogueKind];
      if (isAliveInRogue && mark) this.addMarker(object, mark);
    }
  }

  private addMarker(object: WorldObject, mark: string): void {
    if (this.markers.has(object.id)) return;
    const marker = this.ui.m_markLayer.addChild(UI_RogueMarker.create());
    marker.m_icon.url = rogueArt(mark);
    center(marker, object.x * MAP_SCALE, object.y * MAP_SCALE);
    this.markers.set(object.id, marker);
  }

  private initHeroMarker(): void {
    const marker = (this.heroMarker = this.ui.m_markLayer.addChild(UI_RogueHeroMarker.create()));
    // It has to be read before onHeroMove below, which may already turn the frame to the left.
    this._initScaleX = marker.m_frame.scaleX;
    marker.m_icon.url = VQHeadTbl.getIconUrl(DC.selfVo.headIcon % HEAD_STEP);
    // The order counts: the first is registered for his place, the second for his life.
    this.heroHandlers = [
      new Handler(null, () => this.onHeroMove()),
      new Handler(null, () => this.refreshHeroHp()),
    ];
    const hero = objects().getFirstHeroObj();
    hero?.registerRefreshCompHandler("pos", this.heroHandlers[0]);
    hero?.registerRefreshCompHandler("hpCur", this.heroHandlers[1]);
    // He has not moved yet, so the first placing is done by hand.
    this.onHeroMove();
  }

  private clearMap(): void {
    for (const marker of this.markers.values()) marker.dispose();
    this.markers.clear();
    // splice empties the list while it hands the handlers out, so a second call recovers none of
    // them twice.
    for (const handler of this.heroHandlers.splice(0)) handler.recover();
    this.heroMarker?.dispose();
    this.heroMarker = undefined;
  }
}

function showMainView(shows: boolean): void {
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, shows);
  const state = shows ? MainViewState.Shown : MainViewState.Away;
  E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, state);
}

/**
 * Takes the point where the middle of the part should lie: a part 20 wide, centred on 110, starts
 * at 100.
 */
const center = (part: UIComponent, x: number, y: number) =>
  part.setXY(x - part.width / 2, y - part.height / 2);

/**
 * Works in world units, before MAP_SCALE. Where areas overlap, the first in the list wins.
 */
const roomAt = ({ x, y }: WorldObject): readonly number[] | undefined =>
  FakeRogueMgr.ins.mapArea.find((area) => Utils.checkPointInPolygon(x, y, area));
