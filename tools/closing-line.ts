import type { Reporter, TestCase, TestModule } from 'vitest/node';

/**
 * Ends a run with what was left out and why, what needed a second try, and the plain line "N passed, N failed"; one that is
 * broken off with the files that were still open.
 */
export class ClosingLine implements Reporter {
  private readonly open = new Set<string>();

  onInit(): void {
    process.once('SIGTERM', () => {
      if (this.open.size) process.stdout.write(`\nStill open:\n  ${[...this.open].join('\n  ')}\n`);
    });
  }

  onTestModuleQueued({ relativeModuleId }: TestModule): void {
    this.open.add(relativeModuleId);
  }

  onTestModuleEnd({ relativeModuleId }: TestModule): void {
    this.open.delete(relativeModuleId);
  }

  onTestRunEnd(modules: ReadonlyArray<TestModule>, errors: ReadonlyArray<unknown>): void {
    const tests = modules.flatMap(module => [...module.children.allTests()]);
    const count = (state: string): number => tests.filter(test => test.result().state === state).length;
    const broken = modules.filter(module => !module.ok() && !module.children.size).length + errors.length;
    const out = tests.flatMap(test => {
      const result = test.result();
      return result.state === 'skipped' && result.note ? [`${nameOf(test)}: ${result.note}`] : [];
    });
    if (out.length) process.stdout.write(`\nLeft out:\n${out.join('\n')}\n`);
    const again = tests.filter(test => test.diagnostic()?.flaky).map(test => nameOf(test) + whyNot(test));
    if (again.length) process.stdout.write(`\nPassed only when tried again:\n${again.join('\n')}\n`);
    process.stdout.write(`\n${count('passed')} passed, ${count('failed') + broken} failed\n`);
  }
}

/** Why it did not pass at the first try. */
const whyNot = (test: TestCase): string => {
  const [first] = test.result().errors ?? [];
  return first ? `\n    ${first.message.slice(0, 500)}` : '';
};

const nameOf = ({ module, fullName }: TestCase): string => `  ${module.relativeModuleId}: ${fullName}`;
