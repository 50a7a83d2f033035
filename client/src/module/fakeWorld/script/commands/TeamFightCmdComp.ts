/*
 * Announces the hero's arrival at a team point and waits for the event that ends it, which differs
 * between a fight and any other point.
 */
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FakePlayTeamMgr, TeamArrival } from "../../mgr/tricks/FakePlayTeamMgr";
import type { Step } from "../../worldObject/BaseComp";
import type { RecordOf } from "../records";
import { CommandComp } from "./CommandComp";

/** A point of a team's dungeon: the team's screens take over until its fight or event is over. */
export class TeamFightCmdComp extends CommandComp<RecordOf<"teamFightCmd">> {
  override getSteps(): Step[] {
    return [this.createOneStep(this.action)];
  }

  action(): Promise<void> {
    const team = FakePlayTeamMgr.ins;
    const isFight = team.checkHasBattle(this.data.index);
    // A point without a fight adds its floor here, before the arrival is announced.
    if (!isFight) team.floorAdd();
    return this.waits.listening((owner, done) => {
      const end = isFight ? EventName.VQ_TEAM_FIGHT_END : EventName.VQ_TEAM_EVENT_COMPLETED;
      // Registered before the arrival goes out, so that an end raised straight in answer to it is
      // not missed.
      E.ins.once(end, owner, () => done());
      const arrival = isFight ? TeamArrival.Fight : TeamArrival.Event;
      E.ins.event(EventName.VQ_TEAM_HERO_ARRIVE_POINT, arrival);
    });
  }
}
