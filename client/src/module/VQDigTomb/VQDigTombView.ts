/*
 * Shows one note at a time as up to five islands joined by trails, with arrows to the neighbouring
 * notes. onEnable takes the note of the highest reached land as the current one and as the limit;
 * turn moves _noteId, and redraw works out titles, arrows and islands from it and from DC.selfVo.
 * redraw walks the islands and their ways by a common index, so onAwake has to build both first. A
 * tap on an island that is not locked opens its areas in VQDigTombIslandTip.
 */
import type { PointLike, UIComponent, UIObject } from "../../../../engine";
import { mapPicture } from "../../../res/ui/VQBigWorld";
import { type Island, UI_VQDigTombView } from "../../../res/ui/VQDigTomb";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQMojinNoteAreaTbl, VQMojinNoteGeologyTbl, VQMojinNoteTbl } from "../../tbl";
import { explainUnder } from "../VQAreaFunc/VQAreaFuncData";
import { reachedLands } from "../VQBigWorld/rules";
import { makeTrail } from "../VQBigWorld/view/marks";
import { isNoteAreaOpen, letMeSeeSeeState } from "./rules";

/**
 * The values are written to m_state.selectedIndex and read back from it, so their order has to
 * match the states of the island.
 */
enum IslandState {
  Locked,
  Open,
  Complete,
}

/** A note of the tomb raider: its lands as islands on a page. */
export class VQDigTombView extends FUIBase<UI_VQDigTombView> {
  static override ui = UI_VQDigTombView;

  protected override readonly follows = [EventName.VQ_MO_JIN_NOTE_REFRESH];

  private _allIslands: Island[] = [];
  /** The way to each island from the one before. */
  private ways: UIObject[] = [];
  private _noteId = 0;
  /** The latest note that may be shown. */
  private _sobigNoteId = 0;

  private get note(): VQMojinNoteTbl | undefined {
    return VQMojinNoteTbl.getCfg(this._noteId);
  }

  override onAwake(): void {
    const { ui } = this;
    this._allIslands = [ui.m_island1, ui.m_island2, ui.m_island3, ui.m_island4, ui.m_island5];
    // Halfway across, but a fixed 200 down: an island at (100, 300) with a width of 240 gives
    // (220, 500).
    const middles = this._allIslands.map(({ x, y, width }) => ({ x: x + width / 2, y: y + 200 }));
    // The first island has none before it and gets a way of no length from itself to itself; that
    // keeps ways[i] with island i.
    this.ways = middles.map((to, at) => ui.m_way.addChild(trailBetween(middles[at - 1] ?? to, to)));
    this._allIslands.forEach((island, index) =>
      island.onClick(this, () => this.onClickIslandCB(index)),
    );
    ui.m_btn_l.onClick(this, this.onBtnLCK);
    ui.m_btn_r.onClick(this, this.onBtnRCK);
    ui.m_lab_lingbao.onClick(this, this.onLingbaoCkCB);
    ui.m_lab_cangpin.onClick(this, this.onCangpinCkCB);
  }

  override onEnable(): void {
    // The 1 stands in when no land is reached, where Math.max alone would give -Infinity.
    const note = VQMojinNoteTbl.getCfgByGeoId(Math.max(1, ...reachedLands(DC.selfVo)));
    if (!note) return this.close();
    this._noteId = this._sobigNoteId = note.id;
    this.redraw();
  }

  private onBtnLCK(): void {
    this.turn(-1);
  }

  private onBtnRCK(): void {
    this.turn(1);
  }

  private turn(off: number): void {
    // The range is kept by showArrow, which hides an arrow with no note to lead to.
    this._noteId += off;
    // The same five islands serve every note, so a selection would carry over to the next page.
    for (const island of this._allIslands) island.m_select.selectedIndex = 0;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, note } = this;
    if (!note) return;
    ui.m_name.text = note.name;
    ui.m_lab_lingbao.title = `灵宝 最高${note.lingbaoStep}阶`;
    ui.m_lab_cangpin.title = `藏品 最高${note.collectionStage}级`;
    this.showArrow(ui.m_btn_l, ui.m_red_l, -1);
    this.showArrow(ui.m_btn_r, ui.m_red_r, 1);
    this._allIslands.forEach((island, at) => {
      // A note with three lands uses islands 0 to 2 and hides the other two together with their
      // ways.
      island.visible = this.ways[at].visible = at < note.geologyId.length;
      if (island.visible) showIsland(note.geologyId[at], island);
    });
  }

  private showArrow(arrow: UIObject, red: UIObject, off: number): void {
    // To the left the limit is always met and only a missing row hides the arrow. To the right, a
    // limit of 2 leaves note 2 without one, even if note 3 has a row.
    const other =
      this._noteId + off <= this._sobigNoteId
        ? VQMojinNoteTbl.getCfg(this._noteId + off)
        : undefined;
    arrow.visible = other !== undefined;
    red.visible = other !== undefined && letMeSeeSeeState(DC.selfVo, other.geologyId);
  }

  private onClickIslandCB(index: number): void {
    const geoId = this.note?.geologyId.at(index);
    // The lock is read from the state that showIsland last set, so a tap follows what the player
    // sees.
    if (!geoId || this._allIslands[index].m_state.selectedIndex === IslandState.Locked) return;
    this._allIslands.forEach(
      (island, at) => (island.m_select.selectedIndex = Number(at === index)),
    );
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDigTombIslandTip, {
      args: [this._noteId, geoId],
    });
  }

  private onLingbaoCkCB(): void {
    explainUnder(
      this.ui.m_lab_lingbao,
      `这一册里的大陆，出产的灵宝最高${this.note?.lingbaoStep}阶。`,
    );
  }

  private onCangpinCkCB(): void {
    explainUnder(
      this.ui.m_lab_cangpin,
      `这一册里的大陆，能找到的藏品最高${this.note?.collectionStage}级。`,
    );
  }
}

function showIsland(geoId: number, island: Island): void {
  const { selfVo } = DC;
  const areas = VQMojinNoteAreaTbl.getCfgsById(geoId);
  const done = areas.filter(({ id }) => selfVo.moJinNote.areaArr.includes(id)).length;
  // Complete or open matters only if some area is open. A land without areas has 0 of 0 done, yet
  // some() finds nothing and it stays locked.
  const open = done === areas.length ? IslandState.Complete : IslandState.Open;
  island.m_state.selectedIndex = areas.some((area) => isNoteAreaOpen(selfVo, area))
    ? open
    : IslandState.Locked;
  island.m_icon.url = mapPicture(`island_${geoId}`);
  island.m_name.title = VQMojinNoteGeologyTbl.getCfg(geoId)?.geologyName ?? "";
  island.m_progress.text = `已记 ${done}/${areas.length}`;
  island.m_red.visible = letMeSeeSeeState(selfVo, [geoId]);
}

/** Of the way from middle to middle, how much each island covers: a closed one lets it shine through. */
const COVERED = 0.3;

function trailBetween(from: PointLike, to: PointLike): UIComponent {
  // A share of 0 is the start and 1 the end. From (0, 0) to (100, 200) the trail runs from (30,
  // 60) to (70, 140), cut equally at both ends.
  const at = (share: number): PointLike => ({
    x: from.x + (to.x - from.x) * share,
    y: from.y + (to.y - from.y) * share,
  });
  return makeTrail([at(COVERED), at(1 - COVERED)]);
}
