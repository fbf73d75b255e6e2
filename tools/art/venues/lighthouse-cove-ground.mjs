// The lighthouse cove at noon: what never changes, and what lives on its beach. x runs from -660 to 1740.
import {rnd,pick,times,each,sin,cos,lerp,pt,mix,tone,lit,haze,M,G,lin,DOWN,body,path,line,oval,fade,at,blur,clip,stamp,poly,curve,sag,trace,scatter,blob,scallop,
  tube,drum,leafPath,leaf,thicket,shrub,tuft,blossom,glow,glint,ripple} from './shapes.mjs';

export const CORAL=['#FFB8A0','#FF6F5E','#D83C4C','#96263C'], AQUA=['#B8FAEC','#38CEC8','#1690A8','#125C78'], NAVY=['#78A8EC','#3864BC','#243C8C','#1A2864'],
  CHALK=['#FFFFFF','#FFF8EC','#D8C4D8','#94688C'], SAND=['#FFF0C0','#F8CC80','#D8945C','#9C5C3C'], CLIFF=['#FFE2B0','#F0AC7C','#B8706C','#80485C'],
  PALM=['#0E4C54','#147460','#2CA45C','#7CD058','#DCF484'];
// A shadow on sand is warm.
export const cast=(x,y,a,b=a*.34)=>blur(4,.36,oval(x,y,a,b,'#A05868'));
export const starfish=(x,y,r,m=CORAL)=>stamp('starfish'+m[1].slice(1),()=>path(curve(times(10,i=>[sin(i*36)*(i%2?8:20),-cos(i*36)*(i%2?8:20)]),true),body(m),m[3],2)
  +each(5,i=>oval(sin(i*72)*10,-cos(i*72)*10,1.7,1.7,'#FFF4E0'))+oval(0,0,2.4,2.4,'#FFF4E0'),x,y,r/20,rnd(-30,30));
export const shell=(x,y,r,m=M.blush)=>stamp('shell'+m[1].slice(1),()=>path('M-7 17L-5 11-19-1Q-22-10-13-12Q-11-20-4-17Q0-22 4-17Q11-20 13-12Q22-10 19-1L5 11 7 17Z',body(m),m[3],2)
  +line('M-3 10L-13-11M-1 10L-4-16M1 10L4-16M3 10L13-11',m[2],1.6),x,y,r/20,rnd(-25,25));
export const hibiscus=(x,y,r,m=CORAL)=>stamp('hibiscus'+m[1].slice(1),()=>each(5,i=>at(0,0,1,path('M0 0C-15-6-15-20-5-20Q0-23 5-20C15-19 13-6 0 0Z',lin([m[0],m[1],m[2]],DOWN),mix(m[2],m[3],.5),1.2),i*72))
  +oval(0,0,4,4,m[3])+line('M0 0Q3-5 8-8','#FFF0A0',2.4)+oval(8,-8,2.8,2.8,M.gold[1]),x,y,r/20,rnd(-50,50));
export const boulder=(x,y,a,b,m=CLIFF)=>{const j=()=>rnd(.88,1.1),p=[[-1,0],[-.92*j(),-.6*j()],[-.5*j(),-j()],[.35*j(),-j()],[.86*j(),-.62*j()],[1,0],[.5,.16],[-.45,.18]].map(([u,v])=>[x+u*a,y+v*b]),d=curve(p,true);
  return path(d,lin([m[1],lit(m,.35),m[2]],[.1,.1,.8,1]))+clip(d,fade(.45,path(poly([[x+a*.25,y-b*.66],[x+a*1.2,y-b*.8],[x+a*1.2,y+b],[x+a*.1,y+b],[x+a*.36,y-b*.2]]),m[2]))
    +path(blob(x-a*.16,y-b*.88,a*.8,b*.3,6,.1),lit(m,.92))+line(`M${pt([x-a*.8,y-b*.34])}q${pt([a*.3,b*.12])} ${pt([a*.7,b*.08])}`,m[2],2,.6))+line(d,m[3],2.4)};
// A pillar of the cliffs: lit on the left, in layers, and dark where the sea wets it.
const crag=(x,y,a,h,m=CLIFF)=>{const q=(u,v)=>[x+(u+rnd(-.07,.07))*a,y-(v+rnd(-.03,.03))*h],top=[q(-.72,.9),q(-.4,1),q(.42,1),q(.74,.88)],ridge=q(.16,.8),foot=[x+a*.26,y+a*.2];
  const d=poly([[x-a,y],q(-.94,.36),q(-.78,.44),...top,q(.8,.56),q(.96,.46),[x+a,y-2],foot,[x-a*.5,y+a*.16]]);
  return path(d,lin([lit(m,.72),m[1],lit(m,.25)],DOWN))+clip(d,fade(.62,path(poly([ridge,top[3],[x+a*2,y-h],[x+a*2,y+a],foot,q(.1,.4),q(.24,.48)]),mix(m[2],m[3],.25)))+path(poly([...top,ridge,q(-.4,.82)]),m[0])
    +each([.24,.44,.64],v=>{const s=poly([q(-1.1,v+.05),q(-.4,v-.02),q(.2,v-.05),q(1.1,v+.06)],'');return line(s,m[3],2,.35)+at(0,3,1,line(s,m[0],2.5,.4))})+line(poly([[x-a,y],[x-a*.5,y+a*.16],foot,[x+a,y]],''),m[3],18,.3))+line(d,m[3],2.4)};
export const gull=(x,y,d=1)=>at(x,y,[d,Math.abs(d)],line('M-2 0v-8M4 0v-8',M.peach[2],2)+path('M15-29l10 3-10 3Z',M.gold[1],M.gold[3],1)+path('M-22-18L2-20C0-38 19-37 17-22C17-4-8-2-22-18Z',body(CHALK),CHALK[3],1.6)
  +path('M-24-19L5-19Q0-6-24-19Z','#9CB4DC')+oval(11,-28,1.5,1.5,NAVY[3]));
const frond=(l,t,p)=>{const f=s=>[l*s,l*(.62*s*s-.46*s)],edge=(s,k)=>[f(s)[0],f(s)[1]+l*k*sin(s*180)];
  const notched=each([.78,.58,.38],s=>`L${pt(edge(s+.1,.15))} ${pt(edge(s+.03,.19))} ${pt(edge(s-.04,.07))} ${pt(edge(s-.02,.19))}`);
  return path(curve(trace(s=>edge(s,-.11)))+notched+`Q${pt(edge(.15,.24))} 0 0Z`,lin([tone(p,t+.2),tone(p,t-.16)],DOWN),tone(p,t-.42),2.4)+line(curve(trace(f)),tone(p,t+.34),2.4)};
const fan=(x,y,l,p,list)=>each(list,([d,a,t])=>at(x,y,[d,1],frond(l*rnd(.9,1.08),t,p),a*d));
export const palm=(x,y,h,lean,p=PALM)=>{const f=t=>[x+lean*t*t,y-h*t],[u,v]=f(1),w=h/26;
  return each(11,i=>{const [a,b]=f(i/11),[c,d]=f((i+1.1)/11),r=w*(1.15-i*.04);return path(`M${pt([a-r*.85,b])}Q${pt([a,b+r*.6])} ${pt([a+r*.85,b])}L${pt([c+r,d])}Q${pt([c,d+r*.5])} ${pt([c-r,d])}Z`,lin(M.wood.slice(0,3),[0,0,1,0]),M.wood[3],2)})
    +fan(u,v,h*.46,p,[[1,52,.36],[-1,52,.42],[1,-58,.6],[-1,-62,.72]])+each([[-1,1],[1,1.2],[0,1.9]],([a,b])=>oval(u+a*w,v+b*w,w,w,body(M.rust),M.rust[3],2))+fan(u,v,h*.5,p,[[1,18,.5],[-1,18,.62],[1,-20,.66],[-1,-22,.8]])};
const grass=(x,y,k,p=G.lime)=>stamp('grass'+p[1].slice(1),()=>tuft(3,0,60,tone(p,.25),8)+tuft(-3,2,46,tone(p,.5),7)+tuft(1,4,28,tone(p,.78)),x,y,k);
const flowering=(x,y,k,m,p=PALM)=>shrub(x,y,k,p)+each(scatter(5,x,y-6*k,38*k,26*k),([u,v])=>hibiscus(u,v,rnd(9,12)*k,m));
// Beach morning glory: a mat of round leaves that sends runners over the sand.
const glory=(x,y,a,m=M.rose)=>cast(x+8,y+8,a,a*.32)+each(5,i=>{const w=i*72+rnd(0,50),f=t=>[x+cos(w)*a*(.6+t*.75),y+sin(w)*a*.36*(.6+t*.75)+5*sin(t*300)];return line(curve(trace(f,5)),PALM[1],2)+each(4,(j,t)=>leaf(...f(t),15-j,w+(j%2?60:-60),PALM))})
  +path(scallop(x,y,a*.82,a*.28,14),PALM[1])+each(scatter(a*.6|0,x,y-4,a*.86,a*.3),([u,v])=>leaf(u,v,rnd(15,21),rnd(0,360),PALM,.68-(v-y)/a*.5+rnd(-.14,.14)))+each(scatter(a/9|0,x,y-8,a*.8,a*.26),([u,v],i)=>blossom(u,v,rnd(8,11),i%4==3?M.white:m));
const pebbles=(x,y,k,a)=>each(scatter(k,x,y,a,a*.3),([u,v])=>{const r=rnd(4,9),m=pick([CLIFF,CHALK,M.lilac,SAND]);return oval(u+2,v+2,r,r*.6,'#D8A070')+oval(u,v,r,r*.66,body(m),mix(m[2],m[3],.5),1.2)});
const pool=(x,y,a)=>{const d=blob(x,y,a,a*.34,9,.12);return line(d,'#DCA874',20,.6)+path(d,lin([AQUA[2],AQUA[1],AQUA[0]],DOWN),'#FFF8E0',3)+ripple(x-a*.1,y,a*.4,.6)+starfish(x+a*.3,y+a*.1,a*.13)+glint(x-a*.4,y+a*.1,7)
  +each([[-.55,-.26,.24],[-.16,-.3,.17],[-.95,.04,.26],[.86,-.06,.2],[-.66,.3,.14]],([u,v,r])=>boulder(x+u*a,y+v*a,r*a,r*a*.9))};
const cloud=(x,y,k)=>{const d=each([[-110,6,50,20],[-56,-16,46,38],[6,-44,52,56],[62,-12,48,38],[116,8,46,18],[0,10,140,17]],([u,v,a,b])=>`M${u-a} ${v}a${a} ${b} 0 1 1 0 1Z`);
  return at(x,y,k,path(d,'#C4E4FA')+clip(d,blur(5,1,at(-10,-14,1,path(d,'#FFFFFF')))))};
const house=(x,y,k,roof,wall=CHALK)=>at(x,y,k,path('M14 6V-52L50-64V-8Z',lit(wall,.15),wall[3],2)+path('M-46 0V-56L-16-82 14-52V6Z',lit(wall,.8),wall[3],2)+path('M-18-86L22-98 58-62 16-47Z',body(roof),roof[3],2)
  +tube('M-51-53L-18-85',3,roof)+path('M-24 2V-22a8 8 0 0 1 16 0V4Z',NAVY[1],NAVY[3],1.5)+oval(-16,-52,6,6,AQUA[1],AQUA[3],1.5)+path('M26-22v-18l12-4v18Z',NAVY[1]));
const dinghy=(x,y,k,m)=>at(x,y,k,fade(.5,oval(0,8,34,4,'#FFFFFF'))+path('M-26 0H28L18 10H-18Z',NAVY[1])+path('M2-3V-66Q26-36 26-3Z','#FFFFFF')+path('M-2-3V-54Q-20-30-24-3Z',m[1]));

const balloon=()=>at(540,378,.42,line('M-13 52L-8 72M13 52L8 72',M.wood[3],2)+path('M-10 70H10L8 85H-8Z',M.wood[1],M.wood[2],2)
  +each([[66,M.rose],[44,M.cream],[18,M.rose]],([w,m])=>path(`M${-w/5} 54C${-w*1.3} 0 ${-w} -52 0-52C${w} -52 ${w*1.3} 0 ${w/5} 54Z`,body(m))));
// A dolphin at the moment t (0 to 1) of its round: it turns about a point under water, and only what is above is seen.
const dolphin=(x,y,k,t)=>{const m=['#D8F4FF','#8CC4F0','#5484D0','#243C8C'],d='M-58 26C-46-24 20-40 48-8L66 4Q60 12 42 6C10-4-28-2-52 30L-46 46-60 38-76 42Z';
  const rings=(u,from)=>{const age=(t-from+1)%1,foam=Math.max(0,sin(Math.min(180,age*620)));return ripple(u,0,14+age*50,.8*(1-age)+.01)+(foam>.1?path(scallop(u,0,26*foam,8*foam,8),'#F0FFFF'):'')};
  const animal=path('M-14-20Q-16-38-26-42Q-4-42 8-24Z',m[2],m[3],2)+path(d,lin([m[2],m[1]],DOWN))+clip(d,line('M-52 32C-28 0 10-2 62 10',m[0],15))+line(d,m[3],2)+path('M14-2Q10 16 0 18Q0 6 2-2Z',m[2],m[3],1.6)+oval(38,-7,2.2,2.2,m[3]);
  return at(x,y,k,(t<.66?clip('M-130 0V-130H130V0Z',at(0,24,1,at(0,-78,1,animal,8),lerp(-125,135,t/.66))):'')+rings(-76,.02)+rings(76,.35))};

const SHORE=[[-700,800],[-400,790],[-150,810],[10,890],[130,975],[330,1030],[520,1112],[760,1168],[1000,1160],[1200,1080],[1380,960],[1560,900],[1780,880]];
const shore=(dy,wave=0)=>curve(SHORE.flatMap((p,i)=>i?[[(p[0]+SHORE[i-1][0])/2,(p[1]+SHORE[i-1][1])/2+dy+wave],[p[0],p[1]+dy-wave]]:[[p[0],p[1]+dy]]));
const sea=()=>path('M-660 400H1740V1250H-660Z',lin([[0,'#48A4E4'],[.1,'#1678CC'],[.36,'#0C8CCC'],[.6,'#16BCD0'],[.85,'#4CDED4']],DOWN))
  +each([[-330,'#0C94D4'],[-240,'#10ACD8'],[-160,'#24C8D4']],([dy,c])=>blur(3,.6,path(shore(dy,12)+'V1250H-700Z',c))+line(shore(dy,12),'#C8F8FF',2.5,.3))
  +blur(30,.8,line(shore(-60),'#62E8D8',190))+blur(12,.9,line(shore(-6),'#CCFAE0',70))
  +blur(9,.3,each([[1130,900,110],[1030,800,70],[420,760,70],[120,850,60],[1280,830,90]],([x,y,a])=>path(blob(x,y,a,a*.26,8,.3),'#086CA8')))
  +each(46,()=>{const y=rnd(450,860),w=y/44;return line(`M${pt([rnd(380,1500),y])}`+each(pick([2,3]),()=>`q${pt([w*.6,w*.1])} ${pt([w,-w*.42])}q${pt([w*.3,w*.5])} ${pt([w,w*.42])}`),'#B8F0FF',y/300,.55)})
  +fade(.22,path(each(90,()=>{const y=rnd(420,1000);return leafPath(rnd(-660,1740),y,rnd(.1,.24)*y,0,.06)}),'#0858B0'))
  +fade(.6,path(each(120,()=>{const y=rnd(410,960);return leafPath(rnd(-660,1740),y,rnd(.03,.07)*y,0,.08)}),'#E0FFFF'))
  +blur(24,.3,oval(500,450,190,44,'#E8FCFF'))+each(scatter(46,500,480,170,70),([x,y],i)=>i%4?oval(x,y,rnd(4,11),1.4,'#FFFFFF'):glint(x,y,rnd(5,10)))+each(26,()=>glint(rnd(60,1400),rnd(560,1000),rnd(4,8)))
  +fade(.3,each(SHORE.slice(2,12),([x,y])=>each(scatter(13,x,y-84,130,52),([u,v])=>line(blob(u,v,rnd(20,32),rnd(8,12),6,.25),'#FFFFFF',2))));
const isles=()=>path('M900 402Q960 380 1010 376L1060 322Q1076 312 1092 326L1150 372Q1220 380 1290 402Z',lin(['#94BCE8','#A8D8F0'],DOWN))+path('M800 403Q840 372 890 376Q930 352 980 378Q1040 380 1090 403Z',lin(['#78C8B8','#68B0D0'],DOWN))
  +line('M806 403H1086','#FFF4D8',3)+path('M-660 402V300Q-480 250-330 310Q-100 300 120 402Z',lin(['#84CCB8','#9CD0EC'],DOWN))+dinghy(420,424,.45,M.gold)+dinghy(1130,490,.8,CORAL)+dinghy(1030,440,.45,AQUA);
const surf=(x,y,a)=>path(scallop(x,y,a,a*.16,16),'#F0FFFF')+ripple(x,y+4,a*1.12,.5);
const turf=(p,depth)=>{const d=curve(p,true);return at(0,depth,1,path(d,G.leaf[1],G.leaf[0],3))+path(d,lin(['#C4EC7C','#68BC5C'],DOWN))};
const chapel=(x,y)=>at(x,y,1,path('M-20 0V-96H20V0Z',body(CHALK),CHALK[3],2)+path('M-24-96C-24-130 24-130 24-96Z',body(NAVY),NAVY[3],2)+path('M-8-62v-16a8 8 0 0 1 16 0v16Z',NAVY[2])+oval(0,-70,4,5,M.gold[1])+oval(0,-125,4,4,M.gold[1],M.gold[3],1.5));
const headland=()=>path('M-700 520H-60V780H-700Z',CLIFF[3])+surf(300,704,130)+surf(110,738,130)+surf(440,694,36)
  +each(14,(i,t)=>{const x=lerp(-660,330,t);return crag(x,lerp(770,684,t*t)+rnd(-8,8),rnd(52,66),lerp(250,96,t*t))})
  +turf([[-700,400],[-480,386],[-280,424],[-100,476],[40,540],[180,580],[300,580],[366,606],[310,642],[180,638],[20,610],[-120,584],[-300,580],[-500,566],[-700,570]],9)
  +line(curve([[-660,548],[-380,552],[-200,540],[-40,566],[120,602],[230,628]]),'#FFEDC0',14)+each(30,(_,t)=>tuft(lerp(-660,340,t),lerp(572,640,t*t)+rnd(-6,6),15,G.leaf[2]))
  +each([[-620,420,.8],[-420,410,.7],[-250,440,.6],[-130,484,.55],[-10,540,.42]],p=>thicket(...p,G.leaf))+chapel(-300,470)
  +each([[-540,452,.85,CORAL],[-440,456,.8,CORAL,M.blush],[-236,490,.8,CORAL],[-620,520,.95,AQUA],[-490,530,.95,CORAL,M.cream],[-370,534,1,NAVY],[-140,528,.85,M.gold],[-56,550,.66,CORAL,M.blush]],p=>house(...p))
  +each([[-556,540,.5],[-420,544,.45],[-290,540,.6],[-196,536,.42],[150,590,.42]],([x,y,k],i)=>flowering(x,y,k,i%2?CORAL:M.rose))+palm(60,580,170,-26)
  +each([[-640,830,70,150],[-530,820,56,96],[-400,826,66,130],[-290,816,48,70],[-170,812,62,120],[-70,790,46,76],[40,752,44,60],[150,728,34,40],[384,690,36,56],[440,690,20,26]],p=>crag(...p))
  +each([[-590,596,.9],[-470,604,.7],[-330,610,.9],[-400,700,.6],[-160,616,.8],[-20,630,.65],[110,644,.5],[-630,690,.7]],([x,y,k],i)=>flowering(x,y,k,i%3?M.rose:M.gold))+gull(386,640,.8)+gull(-166,700);
const seaArch=()=>{const d='M1240 704L1252 610 1272 590 1282 520 1330 462 1780 420V770H1490L1478 660 1452 596Q1400 552 1356 606L1338 706Z';
  return surf(1290,710,80)+path(d,lin(CLIFF.slice(0,3),[0,0,.6,1]))+clip(d,line('M1338 706L1356 606Q1400 552 1452 596L1478 660 1490 770',CLIFF[2],46,.8)
      +each(6,i=>{const s=poly(times(12,j=>[1230+j*50,506+i*38-j*4+rnd(-7,7)]),'');return line(s,CLIFF[3],2,.35)+at(0,3,1,line(s,CLIFF[0],3,.4))}))+line(d,CLIFF[3],2.4)
    +crag(1286,706,50,170)+each([[1540,770,60,320],[1630,780,64,340],[1720,780,60,350]],p=>crag(...p))+turf([[1310,470],[1380,432],[1560,408],[1780,396],[1780,470],[1600,480],[1440,484]],10)
    +thicket(1660,440,.8,G.leaf)+thicket(1560,440,.55,G.leaf,1)+palm(1470,450,130,-24)+flowering(1350,470,.7,M.rose)+flowering(1410,490,.5,M.rose)+flowering(1540,486,.8,M.gold)
    +crag(1236,716,28,50)+surf(1600,850,170)+crag(1700,836,70,170)+crag(1520,836,52,96)+crag(1606,858,46,64)+gull(1236,670,-.9)};
// Wet sand, the line of what the last tide left, and ripples where the wind has combed it.
const beach=()=>path(shore(0,5)+'V1920H-700Z',lin([[0,'#FFF2CC'],[.36,'#FFE6AC'],[.6,'#F8CC88'],[1,'#D08868']],DOWN))+blur(3,.75,line(shore(20,8),'#E4B480',48))+line(shore(14,-6),'#C8F0DC',12,.6)+line(shore(46,9),'#FFFCE8',3,.8)
  +each([1330,1480,1640,1770],(y,i)=>{const d=curve(times(9,j=>[-700+j*310,y+44*sin(j*115+i*130)]));return blur(8,.2+i*.06,at(0,-16,1,line(d,'#D08860',30)))+path(d+'V1920H-700Z',lin([[0,'#FFF4D0',.75],[.16,'#FFF4D0',0]],DOWN))})
  +each([[-420,960],[-200,1090],[-560,1120],[130,1290],[330,1270],[640,1470],[830,1260],[1130,1290],[1330,1180],[1560,1060],[-150,1390],[780,1440],[1130,1440]],([x,y])=>each(4,j=>{
    const d=`M${pt([x-70+rnd(-18,18),y+j*13])}q18-8 36 0t36 0t36 0`+(j%3?'t36 0':'');return line(d,'#DCA468',3,.45)+at(0,-3,1,line(d,'#FFFAE0',2.5,.7))}))
  +each(420,()=>oval(rnd(-660,1740),rnd(1200,1750),2,1.4,pick(['#D8A070','#FFFCEC'])))
  +each(SHORE.slice(2,12),([x,y],i)=>pebbles(x-10,y+66,5,54)+(i%2?shell(x+56,y+78,11):starfish(x+50,y+84,12,i%4?M.peach:CORAL)))
  +fade(.5,each(14,(i,t)=>oval(lerp(1040,1380,t),1280-190*t*t+i%2*14,9,4.5,'#C88458')))+pool(820,1236,66)+gull(1010,1226,-.9)+gull(1052,1208,.8)
  +each([[-480,900],[-230,930],[150,1270],[1300,1130],[700,1480],[1560,1040]],([x,y],i)=>pebbles(x+24,y+12,4,30)+(i%2?shell(x,y,13):starfish(x,y,15,i%4?M.peach:CORAL)));
const hammock=()=>cast(-300,1262,150,18)+cast(-470,1254,56,14)+cast(-100,1244,56,14)+palm(-500,1250,380,-50)+palm(-130,1240,330,-20)+line('M-500 1130L-450 1160M-132 1130L-180 1160',M.wood[3],4)
  +each(4,i=>path(curve(trace(sag([-452,1158],[-178,1158],24+i*15)))+'L'+curve(trace(sag([-178,1158],[-452,1158],39+i*15))).slice(1),i%2?CHALK[1]:CORAL[1],CORAL[3],2));
const board=(x,y,m,turn)=>cast(x+26,y,44,10)+at(x,y,1,path('M-20 0C-38-70-30-150 0-196C30-150 38-70 20 0Z',body(m),m[3],3)+line('M0-186V-4','#FFFFFF',9)+hibiscus(0,-110,19,M.cream),turn);
const skiff=(x,y)=>cast(x+16,y+12,130,26)+at(x,y,1,path('M-120-50Q0-96 126-62Q20 0-120-50Z',M.wood[2],M.wood[3])+tube('M-50-66L-34-36M36-72L52-42',9,M.wood)+tube('M-10-50L96-112',5,M.wood)
  +path('M-120-50Q0-14 126-62Q112 2 70 14Q-20 28-98 10Q-118-14-120-50Z',body(AQUA),AQUA[3],3)+line('M-114-24Q0 12 116-32',M.gold[1],8)+tube('M-120-50Q0-14 126-62',7,CHALK)
  +line(each(6,i=>`M${-84+i*11} -40q-4 30 8 60M-86 ${-32+i*10}q30 14 ${60+i} 8`),'#FFF4DC',1.6)+each([-74,-52,-28],u=>oval(u,22,7,6,body(CORAL),CORAL[3],1.5))+gull(116,-62,-1),4);
const stall=(x,y)=>cast(x+30,y+6,130,30)+at(x,y,1,tube('M-76 0V-170M76 0V-170',8,M.wood)+each(11,i=>tube(`M${-80+i*16} ${6-(i-5)**2*.3}v-62`,12,i%2?M.wood:SAND))+path('M-98-58L-84-80H84L98-58Z',body(AQUA),AQUA[3])
  +each([-56,-28],u=>oval(u,-82,13,13,body(M.rust),M.rust[3],2)+oval(u,-90,8,4,'#FFFFFF')+line(`M${u} -90l5-18 7-2`,CORAL[1],3))+path('M0-86a24 20 0 0 0 48 0Z',CORAL[1],PALM[2],5)+tuft(68,-102,24,PALM[2])+oval(68,-88,11,17,body(M.gold),M.gold[3],2)
  +each([[126,-146],[92,-180],[52,-212]],([w,v])=>path(`M0 ${v-46}L${w} ${v}`+each(12,i=>`L${pt([w-(i+.5)*w/6,v+20-(i-5.5)**2*.3])} ${pt([w-(i+1)*w/6,v+8-(i-5)**2*.2])}`)+'Z',body(M.gold),M.gold[3],2)));
const sides=()=>headland()+seaArch()+glory(-560,900,90)+glory(-250,868,70,M.lilac)+skiff(-340,1090)+hammock()
  +glory(-560,1280,90)+glory(-110,1262,80,M.lilac)+pool(-190,1410,110)+grass(26,1290,1.1)+glory(40,1306,70)+grass(318,1236,.8)+glory(276,1244,52,M.lilac)+grass(690,1226,.75)+glory(650,1228,46)+grass(830,1470,.8)+glory(1076,1350,60,M.lilac)
  +palm(1690,1190,400,20)+palm(1570,1200,310,-30)+stall(1400,1270)+board(1170,1400,AQUA,-8)+board(1230,1414,M.gold,3)+board(1292,1408,CORAL,11)+glory(1630,1240,100)+flowering(1540,1270,1,CORAL)+glory(1250,1440,90)
  +each([[-630,1290],[-170,1256],[-40,1440],[1120,1420],[1500,1300],[1350,1430],[-10,1310],[1066,1330]],([x,y])=>grass(x,y,rnd(.8,1.2)));
const fence=(x0,x1,y)=>{const f=t=>[lerp(x0,x1,t),y+14*sin(lerp(x0,x1,t)/2)];return each((x1-x0)/24|0,(_,t)=>{const [u,v]=f(t);return tube(`M${pt([u,v])}l${pt([rnd(-5,5),-rnd(56,70)])}`,9,CHALK)})+at(0,-38,1,line(curve(trace(f)),M.wood[2],3))};
const dunes=()=>{const dark=PALM.map((c,i)=>mix(c,PALM[0],.25)),spread=[[1,-70,.45],[-1,-66,.55],[1,-36,.55],[-1,-32,.65],[1,-4,.4],[-1,0,.5]];
  const bank=(x0,x1)=>{const top=times(9,(i,t)=>[lerp(x0,x1,t),1540+12*sin(i*130)+(Math.abs(lerp(x0,x1,t)-540)<200?50:0)]);
    // The way to the beach runs between the banks, and widens towards the eye.
    const inner=x0>0?`V1920H${x0+100}Q${x0+50} 1760 ${pt(top[0])}Z`:`Q${x1-50} 1760 ${x1-100} 1920H${x0}Z`;
    return path(curve(top)+inner,lin(['#A8CC60',PALM[1],PALM[0]],DOWN))+each(top,([x,y],i)=>grass(x+50,y+16,rnd(1,1.3))+glory(x,y+10,84,i%3?M.rose:M.lilac)+shrub(x+40,y+100,1.7,PALM))};
  return fence(-660,-60,1540)+fence(1110,1740,1540)+bank(-680,380)+bank(700,1760)+each([[1680,104,1.6],[1750,134,1.9],[1830,170,2.2],[1920,214,2.5]],([y,d,k])=>each([-1,1],side=>shrub(540+side*(d+70),y,k,PALM)+grass(540+side*(d-26),y+24,k*.6)))
    +each([[520,1640,-20],[566,1672,-8],[514,1726,-14],[568,1764,-4],[508,1826,-10]],([x,y,a])=>at(x,y,y/1300,fade(.35,oval(0,0,8,13,'#A85C40')+oval(1,17,6,6,'#A85C40')),a))+shell(610,1700,13)+starfish(566,1856,15,M.gold)+each([[-600,1660],[-420,1690],[-200,1650],[150,1720],[930,1700],[1250,1660],[1480,1680],[1680,1640]],([x,y])=>grass(x,y,rnd(1.6,2.1)))
    +each([[-560,1800],[-250,1810],[10,1760],[1080,1750],[1380,1810],[1680,1780]],([x,y])=>fan(x,y,250,dark,spread))
    +each([[-600,1880,3],[-350,1890,3],[-120,1880,2.6],[60,1880,2.6],[260,1930,2.2],[450,1960,2.2],[640,1965,2.2],[820,1930,2.2],[1030,1880,2.6],[1260,1900,2.8],[1480,1890,2.8],[1700,1880,2.8]],p=>shrub(...p,dark))
    +each([[-560,1810,50],[-320,1830,46],[-140,1820,42],[44,1790,52],[126,1872,42],[14,1892,36],[1036,1800,52],[960,1884,42],[1240,1840,44],[1500,1830,50]],(p,i)=>hibiscus(...p,[CORAL,M.gold,M.rose][i%3]))};

export const scenery={
  back:{sky:()=>path('M-660 0H1740V420H-660Z',lin(['#2C98EC','#6CC8F8','#DCF6FC'],DOWN))+glow(250,-20,420,'#FFFFF0',.9),
    clouds:()=>cloud(660,290,.62)+cloud(-260,230,.95)+cloud(960,262,.85)+cloud(1500,250,1.1)+cloud(70,330,.5),
    land:()=>sea()+isles()+beach(), balloon,
    foam:()=>line(shore(-34,-7),'#FFFFFF',4,.55)+line(shore(-9,7),'#E0FFF8',20,.5)+line(shore(0,6),'#FFFFFF',10)+each(SHORE,([x,y])=>each(7,()=>oval(x+rnd(-34,34),y-rnd(12,30),rnd(3,7),2.4,'#FFFFFF'))),
    sides},
  dolphins:{leap:times(40,i=>()=>dolphin(1160,840,.9,(i/40+.3)%1)+dolphin(1000,850,.66,(i/40+.42)%1))},
  front:{dunes}};
