/** @standIn The challenge between towns. */
export class VQCSTeamCCtrl {
  /** The application behind a recruiting line of the chat. */
  static applyJoinTeamForChat(_teamGUID: string): void {}
}
