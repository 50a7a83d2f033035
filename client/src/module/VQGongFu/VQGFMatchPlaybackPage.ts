/*
 * Fills a list with the matches of one division. show() flattens each match into a title row
 * followed by its duels, and the list picks the component for a row by the kind of its entry.
 * Title and duel rows carry only the match's id and look the match up in the controller's record
 * when they are drawn. A duel row of an undecided match shows the fighters as the preceding match
 * left them.
 */
import { RecordItem, RecordTitle, type UI_VQGongFuDetailView } from "../../../res/ui/VQGongFu";
import { powerText, showHead, showMarks, showName, userNamed } from "./entrants";
import { type Duel, type GFSession, isDecided, VQGongFuData } from "./GFData";
import { VQGongFuCtrl } from "./VQGongFuCtrl";
import { boutNumber } from "./VQGFFightCon";

/** A row of the record: the head of a match, or one of its duels. */
type Entry = { sessionId: number } & ({ showSessionId: string } | { duel: Duel });

/** The matches of a division with their duels, the latest match first. */
export class VQGFMatchPlaybackPage {
  private entries: Entry[] = [];

  constructor(private readonly list: UI_VQGongFuDetailView["m_records"]) {
    list.itemProvider = (index) => ("duel" in this.entries[index] ? RecordItem : RecordTitle);
  }

  /** Gives how many matches there are. */
  show(qu: number): number {
    const sessions = VQGongFuCtrl.inst.data.fightRecord?.sessionsOf(qu) ?? [];
    // Has to be assigned before setData, since the item provider looks up its rows in this array
    // by index.
    this.entries = sessions.toReversed().flatMap((session): Entry[] => {
      const sessionId = session.getMyId();
      // Pairs in which one side is empty get no row.
      const duels = session.userfight.filter(({ hasFight }) => hasFight);
      return [
        { sessionId, showSessionId: boutNumber(session) },
        ...duels.map((duel) => ({ sessionId, duel })),
      ];
    });
    this.list.setData(this.entries, (entry, cell) => {
      // The checks on entry and cell together narrow both unions, so each renderer gets the row
      // type that it expects.
      if ("duel" in entry && "m_playback" in cell) this.recordItemRander(entry, cell);
      else if ("showSessionId" in entry && "m_txt_num" in cell) this.titleItemRander(entry, cell);
    });
    return sessions.length;
  }

  titleItemRander(
    { sessionId, showSessionId }: Extract<Entry, { showSessionId: string }>,
    cell: RecordTitle,
  ): void {
    const bout = sessionOf(sessionId);
    if (!bout) return;
    // Divisions count from 1 and the names from 0, so division 3 takes the name at index 2.
    const division = VQGongFuData.quNames[bout.qu - 1];
    cell.m_txt_num.text = showSessionId;
    cell.m_txt_gname0.text = division + (VQGongFuData.groupNames[bout.blueGroup] ?? "");
    cell.m_txt_gname1.text = division + (VQGongFuData.groupNames[bout.redGroup] ?? "");
  }

  recordItemRander({ sessionId, duel }: Extract<Entry, { duel: Duel }>, cell: RecordItem): void {
    const bout = sessionOf(sessionId);
    if (!bout) return;
    // The record tells nothing ahead of the ring.
    const isOver = isDecided(bout);
    // For the first match, while undecided, there is no preceding one and the marks are drawn from
    // undefined.
    const shown = isOver ? bout : VQGongFuCtrl.inst.data.fightRecord?.getPreSession(bout);
    const sides = [
      [duel.blueUsername, cell.m_head0, cell.m_name0, cell.m_power0],
      [duel.redUsername, cell.m_head1, cell.m_name1, cell.m_power1],
    ] as const;
    sides.forEach(([username, head, name, power], side) => {
      const user = userNamed(username);
      name.text = username;
      // Cleared first, so that a name without a known entrant does not keep an earlier power
      // figure.
      power.text = "";
      if (user) {
        showHead(head, user);
        showName({ m_name: name }, user);
        power.text = powerText(user);
      }
      const hasVictory = isOver && bout.finalVictory === side;
      showMarks(head, shown?.userState.get(username), duel.hasFight, hasVictory);
    });
    cell.m_playback.visible = duel.guid !== "";
    cell.m_playback.setClick(() => VQGongFuCtrl.inst.requestPlayback(duel.guid));
  }
}

const sessionOf = (id: number): GFSession | undefined =>
  VQGongFuCtrl.inst.data.fightRecord?.fightRecord.get(id);
