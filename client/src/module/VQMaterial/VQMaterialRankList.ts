import { RankDataC2GS, RankDataGS2C } from "../../../message/game/RankMsg";
import { UI_VQMaterialRankList } from "../../../res/ui/VQMaterial";
import { askRecord } from "../../manager/ask";
import { FUIBase } from "../../manager/FGUI";
import { VQMaterialCtr } from "./VQMaterialCtr";

const SHOWN_PLACES = 50;

/** Who has dug out the most piles of the kind on screen. */
export class VQMaterialRankList extends FUIBase<UI_VQMaterialRankList> {
  static override ui = UI_VQMaterialRankList;

  override onEnable(): void {
    const { rank } = VQMaterialCtr.ins.curTbl.setting;
    const request = RankDataC2GS.with({ rankIdArr: [rank, 1, SHOWN_PLACES] });
    const when = ({ rankIdArr }: RankDataGS2C) => rankIdArr[0] === rank;
    askRecord(this, request, { answer: RankDataGS2C, when }, (reply) =>
      this.ui.m_ranks.showRanking(reply.copyOne().getRanking(rank)),
    );
  }
}
