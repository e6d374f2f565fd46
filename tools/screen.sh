# A screen that nobody sees, for windows of tests. Sourced by ./test and .ci/run.

open_screen() {
  local number
  number=$(mktemp)
  Xvfb -displayfd 3 -screen 0 1920x1080x24 -nolisten tcp -noreset 3>"$number" >/dev/null 2>&1 &
  trap "kill $! 2>/dev/null" EXIT
  for _ in $(seq 100); do [ -s "$number" ] && break; sleep 0.1; done
  DISPLAY=:$(cat "$number")
  export DISPLAY
  rm -f "$number"
}
