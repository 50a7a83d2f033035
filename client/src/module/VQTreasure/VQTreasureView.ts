/*
 * Shows the collection in three tabs that share one list, two for artifacts and one for lingbao,
 * with counts per kind and the bonus they add up to. Each redraw takes the counts from the
 * player's data, fills the headers and the bonus text with them, then fills the list for the
 * selected tab. KINDS, the header cells, the tabs and the counts are matched by position alone, so
 * their order must stay the same. List cells pass from one kind to another, so each filler has to
 * set every look that the other one changes.
 */
import { NodeEvent, type Pointer, stage, type UIObject } from "../../../../engine";
import { ArtifactAreaEm, ArtifactType, FunctionOpenType, VQModuleEm } from "../../../message/enums";
import { onPaper } from "../../../res/ui/VQCommon";
import { type TreasurePiece, UI_VQTreasureView } from "../../../res/ui/VQTreasure";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import {
  VQArtifactTbl,
  type VQFunctionOpenTbl,
  VQGuildWonderSkillTbl,
  VQGuildWonderTbl,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQQualityTbl,
} from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { offerJump } from "../jump/offerJump";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { showNameOnPaper } from "../VQAntique/antiqueLook";
import { isWaiting } from "../VQAntique/rules";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { levelOf } from "../VQGuildWonder/skills";
import { WonderEffect } from "../VQGuildWonder/rules/wonders";
import { openTips, showInCell } from "../VQLingBao/lingbaoLook";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { treasureBonuses, treasureCounts } from "./rules";

/**
 * The order is that of the tabs and of treasureCounts. Lingbao have no ArtifactType, hence the
 * undefined type in the last entry.
 */
const KINDS = [
  { name: "故事", unit: "件", type: ArtifactType.Story },
  { name: "古董", unit: "件", type: ArtifactType.Normal },
  { name: "灵宝", unit: "个", type: undefined },
];
/**
 * Index of the lingbao entry in KINDS and of its tab.
 */
const LINGBAO = 2;
const IDLE_CAVE = 1326;
const GATES = [FunctionOpenType.hangUpCollection, FunctionOpenType.TreasureSkill];
/** The outline of what has not been found. */
const MISSING = "#1D3442";

type Skill = Pick<VQGuildWonderSkillTbl, "effect_para" | "effect_para2">;

/** All artifacts and lingbao by kind, and what so large a collection adds. */
export class VQTreasureView extends FUIBase<UI_VQTreasureView> {
  static override ui = UI_VQTreasureView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_ANTIQUE_UPDATE,
    EventName.VQ_NEW_ANTIQUE,
    EventName.STOCK_CHANGED,
  ];

  /**
   * Ids other than the two in GATES change nothing.
   */
  setOpenState(id: number, open: boolean, _config?: VQFunctionOpenTbl | null): void {
    if (id === FunctionOpenType.hangUpCollection) this.ui.m_btn_idle.visible = open;
    if (id === FunctionOpenType.TreasureSkill) this.ui.m_btn_skill.visible = open;
  }

  getArtifactNum(): number[] {
    return treasureCounts(DC.selfVo);
  }

  /**
   * The sum is in hundredths of a percent; showSkill divides it by 100 before it is shown.
   */
  getArtifactsAddValue(skillCfg: Skill, numArr: readonly number[]): number {
    return treasureBonuses(skillCfg, numArr).reduce((sum, bonus) => sum + bonus, 0);
  }

  getArtifactCanCompound(type: ArtifactType): boolean {
    const { artifactArr } = DC.selfVo.vq_artifact;
    // Only pieces not yet held count here. A held piece that can rise is marked on its own cell in
    // showArtifacts, not on the tab.
    return VQArtifactTbl.getIdsByType(type, ArtifactAreaEm.All).some(
      (id) => !(id in artifactArr) && VQAntiqueMgr.checkAntiqueCanUp(id),
    );
  }

  onStageClick({ stageX: x, stageY: y }: Pick<Pointer, "stageX" | "stageY">): void {
    const { m_c1, m_desc, m_btn_skill } = this.ui;
    // The skill button is left out because its own click opens the description: the press would
    // close what the click then opens again.
    if (m_c1.selectedIndex === 0 || isInside(m_desc, x, y) || isInside(m_btn_skill, x, y)) return;
    m_c1.selectedIndex = 0;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_skill.onClick(this, () => (ui.m_c1.selectedIndex = 1));
    offerJump(this, ui.m_btn_idle, IDLE_CAVE);
    ui.m_tab.onChanged(this, this.redraw);
    VQCurrencyBar.fill(ui.m_top, VQModuleEm.VQAntiqueNormal);
    this.kinds.forEach((cell, at) => {
      // The click only moves the tab controller; its change handler then does the redraw, the same
      // way as for a press on a tab.
      cell.setClick(() => (ui.m_tab.selectedIndex = at));
      ResManager.getFguiRes(cell.m_effect, "VQEffectAntiqueBagQuality", "EffQuality");
    });
  }

  override onEnable(): void {
    stage.on(NodeEvent.DOWN, this, this.onStageClick);
    // Both buttons are set from the present state first, so they are right before any change is
    // reported.
    for (const id of GATES) this.setOpenState(id, VQFunctionOpenMgr.ins.isOpen(id));
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, GATES);
    this.ui.m_c1.selectedIndex = 0;
    this.redraw();
  }

  override onDisable(): void {
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, GATES);
  }

  /**
   * Left to right in the order of KINDS, since callers pair the cells with it by index.
   */
  private get kinds() {
    const { m_kind0, m_kind1, m_kind2 } = this.ui;
    return [m_kind0, m_kind1, m_kind2];
  }

  protected override redraw(): void {
    const { ui } = this;
    // Counted once here and handed on, so the headers and the skill lines show the same numbers.
    const counts = this.getArtifactNum();
    this.kinds.forEach((cell, at) => {
      cell.m_icon.icon = `dynamic/prop/${["bookcase", "urn", "skyRings"][at]}.png`;
      cell.m_title.title = `${KINDS[at].name} ${counts[at]}`;
    });
    for (const [at, tab] of [ui.m_tab0, ui.m_tab1, ui.m_tab2].entries()) {
      const { type } = KINDS[at];
      // The lingbao tab has no type and so never gets a dot.
      tab.m_red.improves = type !== undefined && this.getArtifactCanCompound(type);
    }
    this.showSkill(counts);
    const tab = ui.m_tab.selectedIndex;
    // Lingbao must be branched off first: its undefined type would otherwise fall back to story
    // artifacts.
    if (tab === LINGBAO) this.showLingBao();
    else this.showArtifacts(KINDS[tab].type ?? ArtifactType.Story);
  }

  private showSkill(counts: readonly number[]): void {
    const { ui } = this;
    // Takes the first wonder whose first effect is the treasure skill; further effects of a row
    // are not looked at.
    const row = VQGuildWonderTbl.getAllCfg().find(
      ({ effect_id: [id] }) =>
        VQGuildWonderSkillTbl.getCfg(id)?.skill_effect === WonderEffect.Treasures,
    );
    const skill = VQGuildWonderSkillTbl.getCfg(row?.effect_id[0] ?? 0);
    // Without the wonder or its skill the description keeps the texts it had.
    if (!row || !skill) return;
    // The wonder counts as lit once its type has reached the row's level. Before that the total is
    // still shown, but behind the text that names the level needed.
    const isLit = levelOf(row.type) >= row.wonder_level;
    const bonuses = treasureBonuses(skill, counts);
    ui.m_desc_title.text = row.effect_name ?? "";
    ui.m_desc_lines.setData(KINDS, ({ name, unit }, line, at) => {
      line.m_title.text = `每${skill.effect_para[at]}${unit}${name}（${counts[at]}${unit}）`;
      // A bonus of 150 reads as +1.5%.
      line.m_value.text = `+${bonuses[at] / 100}%`;
    });
    const total = this.getArtifactsAddValue(skill, counts) / 100;
    ui.m_desc_total.text = isLit
      ? `全员攻防血 +${total}%`
      : `${(row.effect_desc2 ?? "").replace("{0}", String(row.wonder_level))}，共 +${total}%`;
  }

  private showArtifacts(type: ArtifactType): void {
    const { artifactArr } = DC.selfVo.vq_artifact;
    const isOwned = (id: number) => id in artifactArr;
    // Held pieces come first, and within each group the lower id. With 3, 5 and 7 in the table and
    // only 5 held, the list reads 5, 3, 7.
    const ids = VQArtifactTbl.getIdsByType(type, ArtifactAreaEm.All).sort(
      (a, b) => Number(isOwned(b)) - Number(isOwned(a)) || a - b,
    );
    this.showCount(ids.filter(isOwned).length, ids.length);
    this.ui.m_list.setData(ids, (id, cell) => {
      const piece = artifactArr[id];
      const row = VQArtifactTbl.getCfg(id);
      cell.m_cell.showTips = false;
      cell.m_cell.setData(id);
      cell.m_cell.m_icon.icon = VQAntiqueMgr.inst.getIcon(id);
      // Set in both cases, because a reused cell may still carry the dark outline colour of
      // another piece.
      cell.m_cell.m_icon.color = piece ? "#ffffff" : MISSING;
      if (piece) showNameOnPaper(cell.m_name, id);
      else cell.m_name.set({ text: "？？？", color: onPaper.second });
      // One check is read in two ways: for a piece not held it means that it can be made, which
      // shows the tag; for a held one it means that it can rise, which shows the dot.
      const canCompound = !piece && VQAntiqueMgr.checkAntiqueCanUp(id);
      cell.m_tag.visible = canCompound;
      cell.m_red.improves = Boolean(piece) && VQAntiqueMgr.checkAntiqueCanUp(id);
      cell.setClick(() => this.openArtifact(id, row?.type));
    });
  }

  /** What has not been found, or waits for its identification, tells so first. */
  private openArtifact(id: number, type: ArtifactType | undefined): void {
    // Looked up at the click, so the piece is judged as it is by then. An identified piece opens
    // its star-up panel, a waiting one leads to the bag view of its type, and one not held shows
    // tips by id.
    const piece = DC.selfVo.vq_artifact.artifactArr[id];
    if (piece && !isWaiting(piece))
      return void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAntiqueStarUpView, {
        args: piece,
        showAni: enumWindowAniType.Scale,
      });
    if (piece) return JumpView.openNamed("VQStoryAntiqueBagView", type);
    const tips = FGUITipsManager.ins.getData(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL);
    tips.id = id;
    tips.show();
  }

  private showLingBao(): void {
    const { lingbaoArr } = DC.selfVo.bagData;
    // The list holds owned lingbao only, while the total is the number of rows in the table.
    this.showCount(lingbaoArr.length, VQLingBaoTbl.getAllCfg().length);
    this.ui.m_list.setData(lingbaoArr, ({ cfgId, starLvId }, cell: TreasurePiece) => {
      // Clears the outline colour that a missing artifact may have left on this cell.
      cell.m_cell.m_icon.color = "#ffffff";
      showInCell(cell.m_cell, cfgId, starLvId);
      // A missing star row counts as quality 1, and a missing quality row gives the plain second
      // paper colour.
      const { quality = 1 } = VQLingBaoStarLvTbl.getCfg(starLvId) ?? {};
      cell.m_name.set({
        text: VQLingBaoTbl.getCfg(cfgId)?.name ?? "",
        color: VQQualityTbl.getCfg(quality)?.stroke2 ?? onPaper.second,
      });
      // The artifact tabs switch these on in the same cells, so they have to be switched off here.
      cell.m_tag.visible = cell.m_red.visible = false;
      cell.setClick(() => openTips({ cfgId, starLv: starLvId, showBtns: false }));
    });
  }

  private showCount(held: number, all: number): void {
    this.ui.m_lab_count.text = `收了 ${held}/${all}`;
    // Only the lingbao tab can be empty for want of finds: the artifact tabs also list what is
    // missing.
    this.ui.m_empty.visible = this.ui.m_tab.selectedIndex === LINGBAO && held === 0;
  }
}

/**
 * The point is moved into the part's own coordinates, so it can be compared with the unscaled
 * width and height. The edges count as inside.
 */
function isInside(part: UIObject, x: number, y: number): boolean {
  const point = part.globalToLocal(x, y);
  return point.x >= 0 && point.y >= 0 && point.x <= part.width && point.y <= part.height;
}
