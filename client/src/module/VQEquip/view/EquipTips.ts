/*
 * Fills a tip from one piece: its name, grade and score, then the attributes, the tags and the
 * mark. `setData` is the way in and draws everything anew, and it keeps the piece and its tags for
 * the clicks that come later. The slot is looked up only for a worn piece, and all that depends on
 * refining or marks hangs on it.
 */
import { NodeEvent, type UIObject } from "../../../../../engine";
import { ChatShareTypeEm } from "../../../../message/enums";
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { TAG_WIDTH, type UI_EquipTips } from "../../../../res/ui/VQEquip";
import { ChatManager } from "../../../manager/ChatManager";
import { FUIBase } from "../../../manager/FGUI";
import { VQPropTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { pieceShare } from "../../chat/sharedPiece";
import { ItemMgr } from "../../item/ItemMgr";
import { MarkKind, VQEquipMarkMgr } from "../../VQEquipMark/VQEquipMarkMgr";
import { AttrGenericInfo, AttrSpecialInfo } from "../../VQProp/attributeLines";
import { gainText } from "../../VQProp/propText";
import { showPiece } from "../equipCells";
import { EquipMgr } from "../EquipMgr";
import { type DisplayLine, displayLines, ofPiece } from "../rules/PieceRules";
import { refineRowOf } from "../rules/refine";
import { gradeOf } from "../rules/suits";
import { slotAt, slotName } from "../slots";

/** One piece on a tip. A worn one also tells what its slot adds: refining as tags, and the mark. */
export class EquipTips<UI extends UI_EquipTips = UI_EquipTips> extends FUIBase<UI> {
  /**
   * Undefined until the first `setData`, so the click handlers here and in the subclass check it.
   */
  protected piece: EquipGS2C | undefined;

  /**
   * In the order of the cells, so that a click finds its text by the cell's place.
   */
  private tags: DisplayLine[] = [];
  /**
   * Kept by cell: one that is filled again gets its old wrapper and is not wrapped a second time.
   */
  private readonly genericLines = new Map<UIObject, AttrGenericInfo>();
  private readonly specialLines = new Map<UIObject, AttrSpecialInfo>();

  setData(piece: EquipGS2C, isWorn: boolean): void {
    const { ui } = this;
    // For a piece that is not worn this stays undefined, which leaves out the level, the refine
    // tags and the mark below.
    const slot = isWorn ? slotAt(piece.pos) : undefined;
    this.piece = piece;
    showPiece(ui.m_item, piece, slot?.level);
    ui.m_tipBg.quality = gradeOf(piece);
    ui.m_name.text = ItemMgr.getItemName(piece.cfgId);
    ui.m_grade.text = EquipMgr.ins.getConfig(piece.cfgId)?.title_desc ?? "";
    ui.m_part.text = slotName(piece.pos);
    ui.m_worn.visible = isWorn;
    ui.m_score.setVars({ score: StringUtils.convertNum(EquipMgr.ins.getScore(piece)) });
    ui.m_propTips.visible = false;
    this.showAttributes(piece);
    this.showTags([
      ...EquipMgr.ins.getEquipAffixData(":", piece.affixArr, piece.affixMutilArr),
      ...displayLines(":", (slot && refineRowOf(slot)?.props) ?? []),
    ]);
    this.showMark(slot?.idx);
  }

  override onAwake(): void {
    const { ui } = this;
    // A press comes before its click, so any press hides the bubble, and one on a tag shows it
    // again with the new text.
    ui.on(NodeEvent.DOWN, this, () => (ui.m_propTips.visible = false));
    ui.m_list_tag.onClickItem(this, this.onClickTag);
    ui.m_share.onClick(this, this.onClickShare);
  }

  private showAttributes(piece: EquipGS2C): void {
    const manager = EquipMgr.ins;
    const lines = displayLines(":", manager.getPropArr(piece));
    this.ui.m_list_prop.setData(lines, ({ prop }, cell, at) => {
      const line = this.genericLines.get(cell) ?? new AttrGenericInfo().wrap(cell);
      this.genericLines.set(cell, line);
      line.setData(prop);
      // Alternates from row to row: 1, 0, 1, 0.
      line.setControlIndex((at + 1) % 2);
    });
    const entries = [...manager.getNewAffixProp(piece), ...manager.getPrivilegeInfo(piece)];
    this.ui.m_list_entry.setData(entries, (entry, cell) => {
      const line = this.specialLines.get(cell) ?? new AttrSpecialInfo().wrap(cell);
      this.specialLines.set(cell, line);
      line.setData({ ...entry, prop: ofPiece(entry.prop) });
    });
  }

  private showTags(tags: DisplayLine[]): void {
    this.tags = tags;
    this.ui.m_list_tag.visible = tags.length > 0;
    // A tag reads `name:value`. The cell shows the name, and the value waits for a click.
    this.ui.m_list_tag.setData(tags, ({ prop }, cell) => (cell.m_title.text = prop.split(":")[0]));
  }

  private showMark(idx: number | undefined): void {
    const marks = VQEquipMarkMgr.ins;
    // Slots count from 1, so the truth test loses none of them; without a slot the mark is asked
    // for with null.
    const lines = marks.getMarkProp(idx ? marks.getEquipMarkData(idx, MarkKind.Kept) : null);
    this.ui.m_list_keyin.setData(lines, ([key, value, quality], cell) => {
      cell.m_propName.set({
        text: VQPropTbl.getName(key),
        color: ItemMgr.getQualityColor(quality - 1, true),
      });
      cell.m_propValue.text = gainText(key, value);
    });
  }

  private onClickTag(cell: UIObject, at: number): void {
    const { m_propTips, m_list_tag } = this.ui;
    // Here the `:` that `setData` chose as separator is needed again: a tag `a:12` gives the name
    // `a` and the text `+12`.
    const [name, value] = this.tags[at].prop.split(":");
    m_propTips.m_name.text = name;
    m_propTips.m_value.text = `+${value}`;
    // Halfway along the tag; the list's own position is added because the cell's is counted within
    // the list.
    m_propTips.set({
      x: m_list_tag.x + cell.x + TAG_WIDTH / 2,
      y: m_list_tag.y + cell.y,
      visible: true,
    });
  }

  /** The chat opens with the piece in its bar, and the tip makes room for it. */
  private onClickShare(): void {
    if (!this.piece) return;
    ChatManager.ins.onClickShare(ChatShareTypeEm.Equip, pieceShare(this.piece));
    this.onClosePanel();
  }
}
