import type { UIComponent } from "../../../../../engine";
import { enumInvZ7Z8Str, PopupType } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { ItemPair } from "../../../tbl";
import { ItemMgr } from "../../item/ItemMgr";
import { HeldPrizes } from "../../VQMain/HeldPrizes";
import { VQActivityNet } from "../VQActivityNet";
import type { PageEntry } from "../entries";
import { ActivityPage } from "./ActivityPage";

/**
 * A page that draws: `draw` asks, `play` shows what the server has drawn and ends with `endPlay`,
 * which shows the reward. Meanwhile nothing is redrawn, and no second draw goes out.
 */
export abstract class DrawPage<UI extends UIComponent = UIComponent> extends ActivityPage<UI> {
  /** From the request until the reward is shown. */
  protected isPlaying = false;
  /** The source tag under which the reward is shown. */
  protected readonly shownTag: string = "";
  private held: InventoryAddGS2C | undefined;

  /** `text` is the server's word of what was drawn. */
  protected abstract play(text: string, entry: PageEntry): void;

  override onEnable(): void {
    DC.drawPages.add(this);
    E.ins.on(EventName.SPECIAL_INVENTORY, this, this._setAward);
    super.onEnable();
  }

  /** What was won is shown in any case. */
  override onDisable(): void {
    DC.drawPages.delete(this);
    this.isPlaying = false;
    this.showAward();
  }

  /** What draws looks as if it rests, until the page is redrawn. */
  protected holdButtons(): void {}

  /** The rewards that are this page's own. */
  isOwnTag(tag: string): boolean {
    return tag === `${enumInvZ7Z8Str.activityDraw}${this._node?.id}`;
  }

  /** `cost` is the price of all `times` draws. */
  protected draw(
    entry: PageEntry,
    times: number,
    cost: readonly ItemPair[] | null,
    type = 1,
  ): void {
    if (this.isPlaying || this._msgLock.isLock || !DC.chkItemCostEnough(cost)) return;
    this._msgLock.addLock();
    this.isPlaying = VQActivityNet.ins.askFor(
      this,
      [entry.aId, entry.data.cfgId, type, String(times)],
      (text) => {
        this.holdButtons();
        this.play(text, entry);
      },
      () => this.endPlay(),
    );
  }

  protected endPlay(): void {
    this.isPlaying = false;
    this.showAward();
    this.redraw();
  }

  protected override redraw(): void {
    if (!this.isPlaying) super.redraw();
  }

  private _setAward(delta: InventoryAddGS2C): void {
    if (!this.isOwnTag(delta.z7z8Str) || ItemMgr.getItemArr(delta, true).length === 0) return;
    const copy = new InventoryAddGS2C().copydata(delta);
    copy.z7z8Str = this.shownTag;
    if (this.held) this.held.addInv(copy);
    else this.held = copy;
    // Its answer was lost.
    if (!this.isPlaying) this.showAward();
    else HeldPrizes.ins.hold(this, this.held);
  }

  protected get hasAward(): boolean {
    return !!this.held;
  }

  private showAward(): void {
    const { held } = this;
    this.held = undefined;
    HeldPrizes.ins.release(this);
    if (held) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, held]);
  }
}
