/** The resources of the exploration world. Until there is such a world, it holds none. */
export class FakeWorldResMgr {
  static init(): void {}
}
