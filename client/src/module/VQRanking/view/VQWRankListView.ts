/*
 * Shows two world rankings on two pages of one window. Choosing a page goes through showType,
 * which drops the old reply, draws an empty list and asks the server; onRankData then keeps the
 * matching reply and draws again. What is on screen thus follows from two fields, type and msg.
 * The own line goes through the same getTitleValue as the rows, so both read alike.
 */
import { eRankType } from "../../../../message/enums";
import { OneRankInfo } from "../../../../message/game/OneRankInfo";
import { RankDataGS2C } from "../../../../message/game/RankMsg";
import { UI_VQWRankListView } from "../../../../res/ui/VQWorldRank";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQExploreWorldMapTbl, VQRankRewardTbl, VQRankTbl } from "../../../tbl";
import { VQListAni } from "../../../tools/VQListAni";
import { StringUtils } from "../../../utils/StringUtils";
import { VQBigWorldMapMgr } from "../../VQBigWorld/VQBigWorldMapMgr";
import { landOfValue } from "../rules";
import { VQRankCtrl } from "../VQRankCtrl";
import { VQRankItem } from "./VQRankItem";

/** The two rankings of the whole world. */
export class VQWRankListView extends FUIBase<UI_VQWRankListView> {
  static override ui = UI_VQWRankListView;

  /**
   * In the order of the pages of m_c1: the page index picks the type, and indexOf finds the page
   * for a type.
   */
  readonly types = [eRankType.worldRank_54, eRankType.worldRank_55];
  type: eRankType | undefined = undefined;
  _userArr: OneRankInfo[] = [];

  /**
   * Undefined from a change of type until its reply is here; render then takes an empty reply
   * instead.
   */
  private msg: RankDataGS2C | undefined;
  private listAni: VQListAni | undefined;

  override onAwake(): void {
    const { ui } = this;
    this.listAni = new VQListAni(ui.m_ranks.m_list);
    this.listAni.onAwake();
    ui.m_c1.onChanged(this, () => this.showType(this.types[ui.m_c1.selectedIndex]));
    ui.m_btn_reward.onClick(this, () => {
      if (this.type !== undefined) E.ins.event(EventName.VQ_OPEN_RANK_REWARD_VIEW, [this.type]);
    });
  }

  override onEnable(type: eRankType = eRankType.worldRank_54): void {
    E.ins
      .on(EventName.VQ_RANK_DATA_CHANGE, this, this.onRankData)
      .on(EventName.VQ_RANK_REWARD_DATA_CHANGE, this, this.refreshRed);
    this.showType(type);
  }

  protected override redraw(): void {
    this.refreshRed();
    this.askForRows();
  }

  override onDestroy(): void {
    this.listAni?.onDestroy();
  }

  /**
   * For worldRank_55 the pair is a share in percent and the name of the land, for other types the
   * table's words and the number.
   */
  getTitleValue(row: OneRankInfo): [title: string, value: string] {
    const { type = eRankType.worldRank_54 } = this;
    const { propValue } = VQRankTbl.getRankData(type, row);
    if (type !== eRankType.worldRank_55)
      return [VQRankTbl.getCfg(type)?.valDesc ?? "", StringUtils.convertNum(propValue)];
    // One number carries both the land and how much of it is known. If 30 are known of a geo score
    // of 120, the share reads "25.00%".
    const [id, known] = landOfValue(propValue);
    const land = VQExploreWorldMapTbl.getCfg(id);
    if (!land) return ["", ""];
    const share = (known / VQBigWorldMapMgr.ins.getGeoScore(land.id)) * 100;
    return [`${share.toFixed(2)}%`, land.name];
  }

  private showType(type: eRankType): void {
    // The type is stored before selectedIndex is set below, so a change event raised by that comes
    // back with the same type, ends here and sends no second request.
    if (type === this.type) return this.render();
    this.type = type;
    this.msg = undefined;
    this.ui.m_btn_reward.visible = VQRankRewardTbl.getAllCfgByType(type).length > 0;
    this.ui.m_c1.selectedIndex = this.types.indexOf(type);
    this.ui.m_ranks.m_scoreTitle.text = type === eRankType.worldRank_55 ? "大陆" : "走过";
    this.render();
    this.askForRows();
  }

  private askForRows(): void {
    const { type } = this;
    if (type !== undefined) VQRankCtrl.RankDataC2GS([type, 1, VQRankTbl.getCfg(type)?.count ?? 0]);
  }

  private onRankData(reply: RankDataGS2C): void {
    // More than five numbers means several rankings in one reply, and another type means a page he
    // has left since. Either would put foreign rows into this list.
    if (reply.rankIdArr.length > 5 || reply.rankIdArr[0] !== this.type) return;
    this.msg = new RankDataGS2C().copydata(reply);
    this.render();
  }

  private render(): void {
    const { ui, type, msg } = this;
    if (type === undefined) return;
    const { rows, place, score } = (msg ?? new RankDataGS2C()).getRanking(type);
    this._userArr = rows;
    const lineOf = (row: OneRankInfo) => {
      const [detail, score] = this.getTitleValue(row);
      // The heading says already what is counted.
      return type === eRankType.worldRank_55 ? { detail, score } : { score };
    };
    // The own score is put into a bare OneRankInfo, so that lineOf can treat it like a row. Places
    // count from 0 here: place 4 is shown as 5, and -1 becomes 0.
    const own = { rank: place + 1, ...lineOf(Object.assign(new OneRankInfo(), { value1: score })) };
    ui.m_ranks.show(rows, lineOf, { own, onTap: VQRankItem.onClick });
    ui.m_words.text =
      type === eRankType.worldRank_55
        ? "走得最远的那块大陆，熟到了几成"
        : "主线上走过的点，一个一个数";
    this.refreshRed();
    // Not for the empty list drawn before the reply, or the entrance would be spent on nothing.
    if (msg) this.listAni?.onEnable(type);
  }

  private refreshRed(): void {
    this.ui.m_btn_reward.m_red.visible =
      this.type !== undefined && VQRankCtrl.canGetRank(this.type);
  }
}
