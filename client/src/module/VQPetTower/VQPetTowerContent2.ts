import { eRankType } from "../../../message/enums";
import { RankDataC2GS, RankDataGS2C } from "../../../message/game/RankMsg";
import type { UI_VQPetTowerContent2 } from "../../../res/ui/PetTower";
import { signURL } from "../../../res/ui/VQCommon";
import { askRecord } from "../../manager/ask";
import { FUIBase } from "../../manager/FGUI";
import { showPlayer } from "../../utils/VQViewUtils";

const SHOWN_PLACES = 100;

const storeyText = (storey: number): string => `${storey}层`;

/** Who has climbed highest. */
export class VQPetTowerContent2 extends FUIBase<UI_VQPetTowerContent2> {
  override onAwake(): void {
    this.show(new RankDataGS2C());
  }

  override onEnable(): void {
    const request = RankDataC2GS.with({ rankIdArr: [eRankType.petTower, 1, SHOWN_PLACES] });
    const when = ({ rankIdArr }: RankDataGS2C) => rankIdArr[0] === eRankType.petTower;
    askRecord(this, request, { answer: RankDataGS2C, when }, (reply) => this.show(reply.copyOne()));
  }

  private show(reply: RankDataGS2C): void {
    const { m_ranks, m_first, m_second, m_third } = this.ui;
    const ranking = reply.getRanking(eRankType.petTower);
    m_ranks.showRanking(ranking, storeyText);
    [m_first, m_second, m_third].forEach((podium, at) => {
      const row = ranking.rows.at(at);
      podium.visible = row !== undefined;
      if (!row) return;
      podium.set({ title: row.nickname, icon: signURL(`crown${at + 1}`) });
      podium.m_score.title = storeyText(row.value1);
      void showPlayer(podium.m_pos, { sex: row.sex, skinCloth: 0, skinWeapon: 0, skinWing: 0 });
    });
  }
}
