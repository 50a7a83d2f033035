/*
 * Shows the treasure chances of one land at a time and lets the player page through the lands.
 * Opening begins at the land the player has reached, and both arrows go through show, which stores
 * the land, returns the list to its top and redraws. redraw derives the picture, texts and rows
 * from that stored land, so running it again leaves the player on the same page.
 */
import { UI_VQFlipFootballRateView } from "../../../res/ui/VQFlipFootball";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQGachaGeneralTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { landArt, landName } from "../VQBigWorld/sideLineLooks";
import { DrawPool, landReached } from "../VQGacha/rules";
import { chancesOf } from "../VQGacha/rules/chances";
import { percentText } from "../VQGachaAntique/percentText";
import { catches } from "./rules";

/** What lies in the earth of each land, and what he can catch on the way. */
export class VQFlipFootballRateView extends FUIBase<UI_VQFlipFootballRateView> {
  static override ui = UI_VQFlipFootballRateView;

  private land = 1;

  override onAwake(): void {
    this.ui.m_btn_left.onClick(this, () => this.show(this.land - 1));
    this.ui.m_btn_right.onClick(this, () => this.show(this.land + 1));
  }

  override onEnable(): void {
    this.show(landReached(DC.selfVo));
  }

  private show(land: number): void {
    this.land = land;
    this.ui.m_list.scrollPane.scrollTop();
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, land } = this;
    const pool = VQGachaGeneralTbl.getCfg(DrawPool.Treasure)!;
    const reached = landReached(DC.selfVo);
    // The arrows keep land between 1 and the length of pool1, since show takes whatever number it
    // is given. With 5 lands the right arrow works up to land 4.
    ui.m_btn_left.enabled = land > 1;
    ui.m_btn_right.enabled = land < pool.pool1.length;
    ui.m_cur.url = `dynamic/ui/VQLevel/view-${landArt(land)}.png`;
    ui.m_land.title = landName(land);
    ui.m_tip.text =
      land === reached ? "小黄就在这里刨土" : `小黄只在走得最远的地方刨土：${landName(reached)}`;
    // Rarest first, on a copy; the catches follow in their own order.
    const found = chancesOf(pool, land).toSorted((a, b) => a.chance - b.chance);
    const onTheWay = catches().map(({ item, chance }) => ({ prize: item, chance, isCaught: true }));
    ui.m_list.setData(
      [...found.map((one) => ({ ...one, isCaught: false })), ...onTheWay],
      ({ prize: [key, count], chance, isCaught }, cell) => {
        cell.m_icon.setData(key, count);
        cell.m_name.text = `${ItemMgr.getItemName(key)}${isCaught ? "（路上叼到）" : ""}`;
        cell.m_rate.text = percentText(chance);
      },
    );
  }
}
