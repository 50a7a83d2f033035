import { eRankType } from "../../../message/enums";
import { GetOtherDataC2GS, GetOtherDataGS2C } from "../../../message/game/OtherDataGS2C";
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
    });
    this.dress(ranking.rows.slice(0, 3).map(({ username }) => username));
  }

  /** A ranking's rows do not tell what their players wear. */
  private dress(usernameArr: string[]): void {
    if (usernameArr.length === 0) return;
    const { m_first, m_second, m_third } = this.ui;
    const request = GetOtherDataC2GS.with({ usernameArr });
    const when = ({ otherDataArr }: GetOtherDataGS2C) =>
      otherDataArr.at(0)?.username === usernameArr[0];
    askRecord(this, request, { answer: GetOtherDataGS2C, when }, ({ otherDataArr }) =>
      [m_first, m_second, m_third].forEach(({ m_pos }, at) => {
        const player = otherDataArr.find(({ username }) => username === usernameArr[at]);
        if (player) void showPlayer(m_pos, player.copyOne());
      }),
    );
  }
}
