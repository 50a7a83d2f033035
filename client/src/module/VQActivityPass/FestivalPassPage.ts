/*
 * Draws a two-track reward pass as an activity page and routes the taps on it. Each show turns the
 * page's entries into rows in the order of their points, keeps them in `rows` and gives the
 * entries made from them to PassTrack. PassTrack answers a tap with an index that is looked up in
 * `rows`, so both must come from the same show and keep the same order.
 */
import type { FestivalPass } from "../../../res/ui/VQActivityPass";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { signURL } from "../../../res/ui/VQCommon";
import { ItemMgr } from "../item/ItemMgr";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { ITEMS_FROM } from "../VQActivity/rules";
import { PassTrack } from "../VQBattlePass/track/PassTrack";
import { claimLevels, type PassRow, passRowsOf, trackEntriesOf } from "./passRows";

const BIG_REWARD_STEP = 4;

/** A pass beside other pages of a festival. */
export abstract class FestivalPassPage<
  UI extends FestivalPass = FestivalPass,
> extends ActivityPage<UI> {
  protected rows: PassRow[] = [];
  /** Of points that are no items. */
  protected readonly unit: string = "步";
  private track!: PassTrack;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_at.text = "进度";
    this.track = new PassTrack(this.ui, this, {
      claim: (index, isPaid) => this._onClickPropItem(this.rows[index], isPaid),
      buy: () => this._onClickPurchaseBtn(),
    });
  }

  protected show(): void {
    const { ui, _node: node } = this;
    const { allCount } = this._activityData;
    const item = node.config.parameterone ?? 0;
    this.rows = passRowsOf(this.entriesOf());
    // A parameterone above ITEMS_FROM is taken as an item id, whose icon is shown and whose amount
    // is counted in 个. At or below it the points are no item, and `unit` names them.
    const isItem = item > ITEMS_FROM;
    ui.m_prop.url = isItem ? ItemMgr.getItemIcon(item) : signURL("探宝");
    ui.m_score.text = String(allCount);
    ui.m_btn_advanced.m_title.text = node.config.name;
    const words = { bigStep: BIG_REWARD_STEP, unit: isItem ? "个" : this.unit };
    const entries = trackEntriesOf(this.rows, allCount, words);
    this.track.show(entries, this.isBought, Number(node.config.value));
  }

  protected get isBought(): boolean {
    // A purchase shows as at least one element in `numArr`; its contents play no part here.
    return this._activityData.numArr.length > 0;
  }

  /** Once it is bought there is nothing more to buy. */
  _onClickPurchaseBtn(): void {
    if (this.isBought || this._msgLock.isLock) return;
    const { _node: node, rows } = this;
    this.openWindow(UINameConst.VQActivityTanSuoBaoDianBuyView, {
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
      completeCallback: (view) => view.refresh(node, rows),
    });
  }

  /** A locked reward is only shown. */
  _onClickPropItem({ free, paid }: PassRow, isPaid: boolean): void {
    const entry = isPaid ? paid : free;
    // A free reward needs no purchase, a paid one does. A row without an entry on the tapped track
    // sends nothing.
    if (entry && (!isPaid || this.isBought)) claimLevels(this, entry);
  }
}
