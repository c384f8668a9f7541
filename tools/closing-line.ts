import type { Reporter, TestModule } from 'vitest/node';

/** Ends a run with the plain line "N passed, N failed". */
export class ClosingLine implements Reporter {
  onTestRunEnd(modules: ReadonlyArray<TestModule>, errors: ReadonlyArray<unknown>): void {
    const results = modules.flatMap(module =>
      [...module.children.allTests()].map(test => test.result().state),
    );
    const broken = modules.filter(module => !module.ok() && !module.children.size).length + errors.length;
    const passed = results.filter(state => state === 'passed').length;
    const failed = results.filter(state => state === 'failed').length + broken;
    process.stdout.write(`\n${passed} passed, ${failed} failed\n`);
  }
}
