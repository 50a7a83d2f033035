/*
 * Shows the details of one artifact, either from a record that was handed over or, without one, as
 * a preview at its highest. onEnable stores id and record, and refresh fills the panel from them.
 * The list renderers read props, effects and piece by index, so these fields have to be set before
 * a list gets its item count. From here the player can compose a missing piece or open the
 * exchange of fragments.
 */
import { ArtifactType } from "../../../message/enums";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import { type PropRow, type StarEffect, UI_VQTipsArtifactView } from "../../../res/ui/VQAntique";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { type AttrPair, VQArtifactSettingTbl, VQArtifactTbl, VQPropTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { onLinkSkill } from "../../utils/VQViewUtils";
import type { VQTipsArtifactData } from "../Tips/records/treasures";
import { TipsBase } from "../Tips/TipsBase";
import { PetMgr } from "../VQPet/PetMgr";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";
import { regionName, showAntiqueSign, showNameOnPaper } from "./antiqueLook";
import { openFragmentExchange } from "./fragments";
import { awakeningCost, levelCost, pieceProps, starCost } from "./rules";
import { VQAntiqueMgr } from "./VQAntiqueMgr";
import { bigStarsAt, showStarEffect, showZhiBaoProps } from "./zhiBao";

/** Of `m_arrow`: the look of an attribute at its highest. */
const AT_TOP = 2;

/** One artifact in detail: the player's own, or what it can become. */
export class VQTipsArtifactView extends TipsBase<UI_VQTipsArtifactView, VQTipsArtifactData> {
  static override ui = UI_VQTipsArtifactView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  private id = 0;
  /**
   * Null means preview: the level label says so, the attributes come from topProps, and all star
   * effects are lit.
   */
  private piece: OneArtifactData | null = null;
  private props: AttrPair[] = [];
  private effects: number[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_star.itemRenderer = (index, cell) => this.onStarRender(index, cell);
    ui.m_list_sign.itemRenderer = (index, cell) =>
      showAntiqueSign(this.piece?.signs[index] ?? 0, cell);
    ui.m_btn_back.onClick(this, this.closePanel);
    ui.m_btn_compose.onClick(this, this.onCompose);
    ui.m_btn_change.onClick(this, () => openFragmentExchange(this.id));
    ui.m_lab_skill.onLink(this, onLinkSkill);
  }

  override onEnable(record: VQTipsArtifactData): void {
    super.onEnable(record);
    this.id = record.id;
    this.piece = record.artifact;
    this.refresh();
  }

  protected override redraw(): void {
    // Takes the newest record of the same id, or keeps the one handed over if the player has none.
    // A preview stays a preview even if the piece has been gained meanwhile.
    if (this.piece) this.piece = DC.selfVo.vq_artifact.artifactArr[this.id] ?? this.piece;
    this.refresh();
  }

  refresh(): void {
    const { ui, id, piece } = this;
    const row = VQArtifactTbl.getCfg(id);
    if (!row) return this.closePanel();
    ui.m_title.text = VQArtifactSettingTbl.getCfg(1)?.typeSign[row.type - 1] ?? "";
    ui.m_item.setData(id);
    showNameOnPaper(ui.m_lab_name, id);
    ui.m_lab_origin.text = regionName(row.region);
    ui.m_desc.text = row.desc;
    ui.m_lab_level.text = piece ? `${piece.lv}级 ${piece.star}星` : "满级预览";
    ui.m_lab_level.visible = row.type !== ArtifactType.Story;
    ui.m_lab_price.text = piece ? `估价 ${StringUtils.convertNum(piece.price)}` : "";
    ui.m_list_sign.numItems = piece?.signs.length ?? 0;
    // Set at each refresh, since refreshZhiBao hands this same list to showZhiBaoProps.
    ui.m_list_prop.itemRenderer = (index, cell) => this.onPropRender(index, cell);
    this.props = piece ? VQAntiqueMgr.getArtifactPropOffset(piece) : topProps(id);
    ui.m_list_prop.numItems = this.props.length;
    const isBest = row.type === ArtifactType.Best;
    ui.m_best.selectedIndex = Number(isBest);
    if (isBest) this.refreshZhiBao();
    const suitId = VQAntiqueMgr.inst.getSuitIdByAntiqueId(id);
    VQAntiqueMgr.showSuit(suitId, ui.m_suit, id);
    ui.m_suit.visible = suitId !== 0;
    // Ownership is asked of the collection and not of piece, because a preview can also be opened
    // for an artifact that the player has.
    const isOwned = id in DC.selfVo.vq_artifact.artifactArr;
    // Has to be set before the exchange button, which reads this visibility so that the two do not
    // appear together.
    ui.m_btn_compose.visible = !isOwned && VQAntiqueMgr.checkAntiqueCanUp(id);
    // No way but this leads to a top treasure; the others are found.
    ui.m_btn_change.visible = !isOwned && isBest && !ui.m_btn_compose.visible;
  }

  refreshZhiBao(): void {
    const { ui, id } = this;
    const row = VQArtifactTbl.getCfg(id);
    if (!row) return;
    ui.m_lab_skill.text = PetMgr.parseSkillDesc(row.skill?.[0] ?? 0, 0, false);
    this.effects = row.star_skill ?? [];
    ui.m_list_star.numItems = this.effects.length;
    // Uses the highest star of the row, not that of the piece, so an owned treasure also shows its
    // final attributes here.
    showZhiBaoProps(ui.m_list_prop, id, row.max_star);
  }

  /** Its fragments make a whole piece. */
  private onCompose(): void {
    const row = VQArtifactTbl.getCfg(this.id);
    // The panel stays open when composing is refused.
    if (row && ItemUseMgr.ins.compose(row.fragId, row.synthesizeNum)) this.closePanel();
  }

  onStarRender(index: number, cell: StarEffect): void {
    // Effect 0 needs one big star, effect 1 needs two, and so on.
    const isLit = !this.piece || bigStarsAt(this.id, this.piece.star) >= index + 1;
    showStarEffect(cell, this.effects[index], index + 1, isLit);
  }

  onPropRender(index: number, cell: PropRow): void {
    const [key, value] = this.props[index];
    const unit = VQPropTbl.getCfg(key)?.unit ?? "";
    cell.m_title.text = VQPropTbl.getName(key);
    // Percentages are stored in hundredths: 1250 with the unit % shows as 12.5%, while a plain
    // 1250 stays 1250.
    cell.m_value.text = `${unit === "%" ? value / 100 : value}${unit}`;
    cell.m_arrow.selectedIndex = AT_TOP;
  }
}

/** What a piece without a flaw gives when nothing of it can be raised any more. */
function topProps(id: number): AttrPair[] {
  // A throwaway piece that the loops raise step by step; no record of the player is touched.
  const piece = { id, lv: 0, star: 0, score: 100, isAwakening: false };
  // An empty cost means that there is no further step. Both loops end on that alone, so levelCost
  // and starCost must return an empty list at the top.
  while (levelCost(piece).length > 0) piece.lv++;
  while (starCost(piece).length > 0) piece.star++;
  // A cost for awakening shows that this piece can be awakened; without one it counts as not
  // awakened.
  piece.isAwakening = awakeningCost(piece).length > 0;
  return pieceProps(piece);
}
