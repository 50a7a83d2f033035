/*
 * Shows a single auction record with the one thing it still offers: a reward to claim, or a stone
 * to cut. Whether stoneOf finds a stone in the record decides which of the two is laid out. The
 * record is drawn once, on opening; after that only its guid is kept, and redraw looks it up
 * afresh to decide whether the window may stay.
 */
import { fromJson } from "../../../message/commands";
import type { cEmail } from "../../../message/vq/auctionData";
import { UI_VQGambleStoneMailView } from "../../../res/ui/VQGambleStoneAuction";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGambleStoneAuctionTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { wordsOf } from "../VQAuctionCompany/records";
import {
  isFinished,
  stoneOf,
  VQGambleStoneAuctionData,
} from "../VQGambleStoneAuction/VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "../VQGambleStoneAuction/VQGambleStoneAuctionNet";
import { sentText } from "../VQMail/VQMailItem";

/** What the auction writes: money to take, or a stone to cut. */
export class VQGambleStoneMailView extends FUIBase<UI_VQGambleStoneMailView> {
  static override ui = UI_VQGambleStoneMailView;

  protected override readonly follows = [EventName.VQ_GAMBLE_STONE_AUCTION_HISTORY];

  private emailGuid = "";

  override onEnable(record: cEmail): void {
    const { ui } = this;
    this.emailGuid = record.emailGuid;
    const { title, text } = wordsOf(record);
    const stone = stoneOf(record);
    // Without a stone the lookup runs under id 0; whatever that gives stays hidden by the next
    // line.
    ui.m_icon.url = VQGambleStoneAuctionTbl.getCfg(stone?.gsaId ?? 0)?.getIcon() ?? "";
    ui.m_icon.visible = stone !== undefined;
    ui.m_title.text = title;
    ui.m_text.text = text;
    ui.m_time.text = sentText(record.timestamp);
    ui.m_rewards.visible = !stone;
    ui.m_rewards.show(ItemMgr.getItemArr(fromJson(record.rewardStr), true));
    ui.m_kind.selectedPage = stone ? "stone" : "money";
    // Claiming does not close the window here; redraw does so once the record counts as finished.
    ui.m_btn_get.setClick(() => VQGambleStoneAuctionNet.ins.claim([record.emailGuid]));
    ui.m_btn_cut.setClick(() => this.cut(record));
  }

  /** A record that has been claimed, or cut, has nothing more to offer. */
  protected override redraw(): void {
    // The cast admits undefined, since a deleted record has no entry under its guid any more.
    const record = VQGambleStoneAuctionData.ins.mailMap[this.emailGuid] as cEmail | undefined;
    if (!record || isFinished(record)) this.close();
  }

  /**
   * This window closes before the cutting view opens, so the two do not lie on top of each other.
   */
  private cut(record: cEmail): void {
    this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneAuctionOperateView, {
      args: [record, false],
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}
