/** @standIn The partners' dots. No item calls for one. */
export class VQPartnerRedData {
  static bagItemNeedRed(_id: number): boolean {
    return false;
  }
}
