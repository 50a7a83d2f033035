/*
 * Shows a collectible's details, optionally beside a second piece to compare with, and offers
 * locking, sharing and swapping. The options given on opening are the shared state: both boxes and
 * the button handlers read them. Both boxes are filled by drawBox, after which drawOwn and
 * drawOther set the marks, buttons and rows that differ. A change event redraws just the box it
 * concerns, while redraw first fetches the held piece anew.
 */
import { CollectionItem } from "../../../message/game/CollectionMsg";
import { ChatShareTypeEm } from "../../../message/enums";
import {
  type TipBox,
  type TipLine,
  UI_VQCollectionTipsView,
} from "../../../res/ui/VQCollection/tips";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  type AttrPair,
  VQCollectibleAffixTbl,
  VQCollectibleInfoTbl,
  VQPropTbl,
  VQQualityTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { pieceShare } from "../chat/sharedPiece";
import {
  affixProps,
  baseProps,
  isSameShape,
  isSpecial,
  PieceRating,
  ratingOf,
  shapeOf,
  suitsOf,
} from "./rules";
import { gradeOf } from "./pieceLook";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import type { CollectionTipsOptions } from "./VQCollectionMgr";
import { showLines } from "./showLines";

const SIDE = 164;
const SINGLE_WIDTH = 700;
const PAIR_WIDTH = 520;
const RATINGS: Record<PieceRating, string> = {
  [PieceRating.Plain]: "",
  [PieceRating.Rare]: " 稀有",
  [PieceRating.Excellent]: " 极品",
};

/** What a collectible is and gives; beside it the one of its type that lies on the deck. */
export class VQCollectionTipsView extends FUIBase<UI_VQCollectionTipsView> {
  static override ui = UI_VQCollectionTipsView;
  override closesOnMask = true;

  private options: CollectionTipsOptions = { collectionInfo: new CollectionItem() };

  override onAwake(): void {
    const { m_own } = this.ui;
    m_own.m_btn_use.onClick(this, this.onUseClick);
    m_own.m_btn_share.onClick(this, this.onShareClick);
    m_own.m_lock.onChanged(this, this.onLockClick);
  }

  override onEnable(options: CollectionTipsOptions): void {
    // The options must be in place before refresh, since both boxes draw from them.
    this.options = options;
    E.ins
      .on(EventName.VQ_COLLECTION_ITEM_CHANGE, this, this.onCollectionItemChange)
      .on(EventName.VQ_COLLECTION_ASK_FAILED, this, this.refresh);
    this.refresh();
  }

  onCollectionItemChange(id: string): void {
    const { collectionInfo, compareInfo } = this.options;
    // If both options hold the same piece the own box is drawn, as the other one is hidden then.
    if (id === collectionInfo.id) this.drawOwn();
    else if (id === compareInfo?.id) this.drawOther();
  }

  /** Puts it where its partner of the same shape lies. */
  onUseClick(): void {
    const { collectionInfo: own, compareInfo: other } = this.options;
    // Checked again here although the button is hidden in these cases, because the partner's
    // position only fits a piece of its own shape.
    if (!other || !isSameShape(own.cfgId, other.cfgId)) return console.error("不是同形状藏品");
    const place = DC.selfVo.collectionDeckData.collectionArr.find(
      ({ collection }) => collection.id === other.id,
    );
    if (!place) return console.error("没有上阵的这个藏品,不能交换");
    const { curPresetId } = DC.selfVo.collectionUserData;
    // The own piece is sent with the partner's position, for the preset now in use.
    VQCollectionDataMgr.sendDeck(own.id, place.pos_x, place.pos_y, curPresetId);
    this.close();
  }

  protected override redraw(): void {
    const held = VQCollectionDataMgr.ins.getCollectionById(this.options.collectionInfo.id);
    // Builds new options instead of changing those of the caller. A piece that is not held, such
    // as one of another player, keeps the data it came with.
    if (held) this.options = { ...this.options, collectionInfo: held };
    this.refresh();
  }

  private refresh(): void {
    this.drawOwn();
    this.drawOther();
  }

  /** The partner, unless it is the very piece. */
  private get partner(): CollectionItem | undefined {
    const { collectionInfo, compareInfo } = this.options;
    // Comparing a piece with itself would show it twice, so then there is no partner and the own
    // box takes the full width.
    return compareInfo?.id === collectionInfo.id ? undefined : compareInfo;
  }

  private drawOwn(): void {
    const { collectionInfo: item, showBtn, showShare, showLock, onlyShowDesc } = this.options;
    const { m_own } = this.ui;
    const { partner } = this;
    drawBox(m_own, item, onlyShowDesc);
    m_own.width = partner ? PAIR_WIDTH : SINGLE_WIDTH;
    // Goes by the id, so another piece of the same type on the deck does not set the mark; without
    // a preset it is off.
    m_own.m_laid.visible =
      VQCollectionDataMgr.ins.getMyPreset()?.presetArr.some(({ id }) => id === item.id) ?? false;
    m_own.m_lockRow.visible = showLock === true;
    m_own.m_lock.selected = item.isLock;
    m_own.m_btn_share.visible = showShare === true;
    m_own.m_btn_use.visible =
      showBtn === true && partner !== undefined && isSameShape(item.cfgId, partner.cfgId);
    // Follows the two buttons, so it has to be set after both.
    m_own.m_buttons.visible = m_own.m_btn_share.visible || m_own.m_btn_use.visible;
  }

  private drawOther(): void {
    const { m_other } = this.ui;
    const { partner } = this;
    m_other.visible = partner !== undefined;
    // Must leave before drawBox, which needs a piece.
    if (!partner) return;
    drawBox(m_other, partner);
    m_other.m_laid.visible = true;
    // Both are of one kind: what is told of the kind stands in the other box.
    for (const told of [m_other.m_desc, m_other.m_origin, m_other.m_suit, m_other.m_suitProps])
      told.visible = false;
    m_other.m_lockRow.visible = m_other.m_buttons.visible = false;
  }

  private onLockClick(): void {
    const { id, isLock } = this.options.collectionInfo;
    const { m_lock } = this.ui.m_own;
    // The click has already turned the switch, so a request that is not sent has to turn it back.
    if (!VQCollectionDataMgr.sendLock(id, m_lock.selected)) m_lock.selected = isLock;
  }

  private onShareClick(): void {
    const { collectionInfo } = this.options;
    ChatManager.ins.onClickShare(ChatShareTypeEm.Collection, pieceShare(collectionInfo));
    this.close();
  }
}

/** With `onlyDesc`, only what it is: the piece is nobody's. */
function drawBox(box: TipBox, item: CollectionItem, onlyDesc = false): void {
  const kind = VQCollectibleInfoTbl.getCollectibleCfg(item.cfgId);
  // The name and description are read from the kind, the level and special traits from this row; a
  // missing row shows as level 1.
  const variant = VQCollectibleInfoTbl.getCfg(item.cfgId);
  const grade = gradeOf(item.cfgId);
  const [width, height] = shapeOf(item.cfgId);
  box.m_tipBg.quality = box.m_grade.m_bg.quality = grade;
  box.m_piece.showWithin(item, SIDE);
  box.m_name.text = kind?.name ?? "";
  box.m_grade.text = `${VQQualityTbl.getCfg(grade)?.quality ?? ""}品 ${variant?.lv ?? 1}级`;
  box.m_size.text = `${width}×${height}`;
  // An unidentified piece gets no rating, so the worth stands alone.
  const rating = item.isIdentify ? RATINGS[ratingOf(item)] : "";
  box.m_worth.text = onlyDesc ? "" : `价值 ${StringUtils.convertNum(item.price)}${rating}`;
  // Empty lists are passed rather than skipped, so that lines of a piece shown before do not
  // remain.
  showLines(box.m_props, onlyDesc ? [] : baseProps(item));
  const traits = onlyDesc ? [] : item.affixArr;
  box.m_traits.visible = traits.length > 0;
  const special = isSpecial(item);
  box.m_traits.setData(traits, (trait, cell: TipLine) => {
    const row = VQCollectibleAffixTbl.getCfg(trait.affixId);
    // The star needs both: a special piece, and a trait listed for this variant. The same trait on
    // a plain piece gets none.
    const isOwn = special && variant?.specialAffix?.includes(trait.affixId);
    cell.m_line.title = `${isOwn ? "★ " : ""}${row?.name ?? ""}`;
    cell.m_line.m_value.text = affixProps(trait).map(wordsOf).join(" ");
  });
  drawSuit(box, item, onlyDesc);
  box.m_desc.text = kind?.desc ?? "";
  box.m_origin.text = kind ? `${kind.period} · ${kind.meterial} · ${kind.condition}` : "";
}

function drawSuit(box: TipBox, { cfgId }: CollectionItem, onlyDesc: boolean): void {
  // Asking with this piece alone tells which suit it belongs to, if any.
  const own = suitsOf([{ cfgId }]).at(0);
  box.m_suit.visible = own !== undefined && !onlyDesc;
  // The same rule run over the active preset finds how much of that suit is laid. The piece shown
  // does not count unless it lies there: with two of four laid it reads 2/4.
  const laid = suitsOf(VQCollectionDataMgr.ins.getMyPresetCollection()).find(
    ({ suit }) => suit.id === own?.suit.id,
  );
  const count = laid?.laid.length ?? 0;
  if (own) box.m_suit.text = `套装 ${own.suit.name} ${count}/${own.suit.collectibleId.length}`;
  // With no piece laid, or too few for an effect, the lines are emptied.
  showLines(box.m_suitProps, onlyDesc ? [] : (laid?.effect?.props ?? []));
}

export const wordsOf = ([key, value]: AttrPair): string => {
  const isPercent = VQPropTbl.getCfg(key)?.unit === "%";
  // Percent values are stored in hundredths: 1250 becomes 12.5%. Others go through the usual
  // number format.
  return `${VQPropTbl.getName(key)}+${isPercent ? `${value / 100}%` : StringUtils.convertNum(value)}`;
};
