/*
 * Maps the stage of the season to one of four tabs and opens or closes the main view that holds
 * them. The open/close event drives it: closing stores the place in the bracket, and the next
 * opening passes it on with the Match tab.
 */
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { TeamChallengeStatus } from "../rules/season";
import type { BracketPlace, VQCSTeamCMatchPage } from "../view/pages/VQCSTeamCMatchPage";
import { VQCSTeamCCtrl } from "./VQCSTeamCCtrl";

export enum ChallengePage {
  SignUp = 0,
  Guess = 1,
  Stop = 2,
  Match = 3,
}

/** What the ring shows at a stage: between the sign-up and the finals that is the bracket. */
export function pageOf(status: TeamChallengeStatus): ChallengePage {
  // The latest stage is tested first, so the order of the enum's values matters: FirstBet up to
  // just before Settle gives Guess.
  if (status >= TeamChallengeStatus.Settle) return ChallengePage.Stop;
  if (status >= TeamChallengeStatus.FirstBet) return ChallengePage.Guess;
  return status >= TeamChallengeStatus.PreMatch ? ChallengePage.Match : ChallengePage.SignUp;
}

export class VQCSTeamCMainCtrl extends PageMainCtrl {
  static get ins(): VQCSTeamCMainCtrl {
    return single(VQCSTeamCMainCtrl);
  }

  override uiInfo = UINameConst.VQCSTeamCMainView;
  /** After a replay the player is back at his place in the bracket, or at whatever the ring shows by then. */
  private place: BracketPlace | undefined = undefined;

  constructor() {
    super();
    this.registerCtrl(ChallengePage.SignUp, UINameConst.VQCSTeamCSignUpPage);
    this.registerCtrl(ChallengePage.Guess, UINameConst.VQCSTeamCGuessPage);
    this.registerCtrl(ChallengePage.Stop, UINameConst.VQCSTeamCStopPage);
    this.registerCtrl(ChallengePage.Match, UINameConst.VQCSTeamCMatchPage);
    E.ins.on(EventName.VQ_CSTEAMC_MAIN_OPEN_CLOSE, this, (opens: boolean) => {
      // Read before the view closes; closing from another tab clears an older place.
      if (!opens) this.place = this.bracket?.place;
      // Without a place the tab argument is undefined too.
      this.openOrCloseMainView(opens, this.place && ChallengePage.Match, null, this.place);
    });
  }

  override get firstTab(): ChallengePage {
    // Without data for his server, stage 0 decides.
    return pageOf(VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0);
  }

  private get bracket(): VQCSTeamCMatchPage | undefined {
    const page = this._ctrlDic.get(ChallengePage.Match);
    // The cast relies on the page registered under Match.
    return page?.isSelected ? (page.view as VQCSTeamCMatchPage) : undefined;
  }
}
