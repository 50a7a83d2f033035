/*
 * Draws the pet tower ranking as a list with three podiums above the rest, in two rounds of
 * requests. onEnable asks for the ranking, and show fills the list and the podiums from the rows.
 * dress then asks for the other data of the same leading players, whose figures appear once that
 * second answer is in. Position in the rows is the place throughout, so the first row belongs to
 * m_first.
 */
import { eRankType } from "../../../message/enums";
import { GetOtherDataC2GS, GetOtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { RankDataGS2C, type Ranking } from "../../../message/game/RankMsg";
import type { UI_VQPetTowerContent2 } from "../../../res/ui/PetTower";
import { signURL } from "../../../res/ui/VQCommon";
import { askRecord } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { showPlayer } from "../../utils/VQViewUtils";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { askRanking } from "../VQRanking/askRanking";

const SHOWN_PLACES = 100;

const storeyText = (storey: number): string => `${storey}层`;

/** Who has climbed highest this week. */
export class VQPetTowerContent2 extends FUIBase<UI_VQPetTowerContent2> {
  override onAwake(): void {
    this.ui.m_btn_reward.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_RANK_REWARD_VIEW, [eRankType.petTower]),
    );
    this.show(new RankDataGS2C().getRanking(eRankType.petTower));
  }

  override onEnable(): void {
    this.inquire();
  }

  protected override inquire(): void {
    askRanking(this, eRankType.petTower, SHOWN_PLACES, (ranking) => this.show(ranking));
  }

  private show(ranking: Ranking): void {
    const { m_ranks, m_first, m_second, m_third } = this.ui;
    m_ranks.showRanking(ranking, storeyText);
    [m_first, m_second, m_third].forEach((podium, at) => {
      const row = ranking.rows.at(at);
      // With fewer than three rows the podiums left over are hidden, and the early return keeps
      // their old contents untouched.
      podium.visible = row !== undefined;
      if (!row) return;
      podium.set({ title: row.nickname, icon: signURL(`crown${at + 1}`) });
      podium.m_score.title = storeyText(row.value1);
      opensCard(podium, row.username, row.fName);
    });
    // With two rows this passes two names, and the third podium then finds no player in dress.
    this.dress(ranking.rows.slice(0, 3).map(({ username }) => username));
  }

  /** A ranking's rows do not tell what their players wear. */
  private dress(usernameArr: string[]): void {
    if (usernameArr.length === 0) return;
    const { m_first, m_second, m_third } = this.ui;
    const request = GetOtherDataC2GS.with({ usernameArr });
    // The first name identifies the answer as the one to this request.
    const when = ({ otherDataArr }: GetOtherDataGS2C) =>
      otherDataArr.at(0)?.username === usernameArr[0];
    askRecord(this, request, { answer: GetOtherDataGS2C, when }, ({ otherDataArr }) =>
      [m_first, m_second, m_third].forEach(({ m_pos }, at) => {
        // Players are matched by name, so the order of the answer does not matter and a missing
        // player leaves the other podiums unaffected.
        const player = otherDataArr.find(({ username }) => username === usernameArr[at]);
        if (player) void showPlayer(m_pos, player.copyOne());
      }),
    );
  }
}
